/*
 * Mounts a detail list with one group, opens the sheet of that group and then hands over a newly
 * read list, as a reload would.
 */
import { mount } from '@vue/test-utils';
import { expect, test } from 'vitest';
import type { Component } from 'vue';
import { pageKey } from '@/platform/pageStack';
import detailList from './detailList.vue';

/**
 * Renders its slot with no wrapper and no open state, so the sheet's content is found in the
 * list's text.
 */
const sheet: Component = {
  setup:
    (_, { slots }) =>
    () =>
      slots.default?.(),
};

test('the sheet of a group follows the record when it is read again', async () => {
  const batch = (contact: string) => [{ no: 'JH1', contact, lines: [] }];
  const groups = { itemsKey: 'lines', title: ({ no }: { no: string }) => no, all: [{ 联系人: 'contact' }] };
  const list = mount(detailList, {
    props: { list: batch('陈女士'), structure: { groups } as any },
    global: {
      provide: { [pageKey as symbol]: { $refs: {} } },
      stubs: { tl_icon: true, pageSheet: sheet },
    },
  });
  await list.get('.link').trigger('click');
  expect(list.text()).toContain('陈女士');
  // The new list holds other objects with the same `no`; a sheet that kept the tapped group itself
  // would go on showing 陈女士.
  await list.setProps({ list: batch('林女士') });
  expect(list.text()).toContain('林女士');
});
