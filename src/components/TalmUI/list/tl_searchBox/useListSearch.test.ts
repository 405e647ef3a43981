import { mount } from '@vue/test-utils';
import { expect, test, vi } from 'vitest';
import { pageKey } from '@/platform/pageStack';
import { storage } from '@/platform/storage';
import { openSearchPage } from '../tl_searchPage/searchChannel';
import { fixedField } from '../tl_searchPage/searchFields';
import { useListSearch, type FoundList } from './useListSearch';

vi.mock('../tl_searchPage/searchChannel', () => ({ openSearchPage: vi.fn() }));

test('a search that an app was closed over is made for the next supplier', () => {
  storage.set('orderLines', { supplier: '1', no: 'CG1' });
  const getDataFun = vi.fn();
  const picker = { getDataFun, searchUrl: '/fixtures/search' as const, storageKey: 'orderLines' };
  let found!: FoundList;
  mount(
    {
      setup: () => void (found = useListSearch({ ...picker, searchStructure: [fixedField('supplier', '2')] })),
      render: () => null,
    },
    { global: { provide: { [pageKey as symbol]: { query: {} } } } },
  );
  found.openSearch!();
  expect(vi.mocked(openSearchPage).mock.lastCall![1].queryObj).toEqual({ no: 'CG1' });
});
