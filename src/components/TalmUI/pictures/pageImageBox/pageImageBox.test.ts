/*
 * Mounts the picture box and checks two things: which address its image has as pictures fail and
 * change, and what a tap hands to the preview.
 */
import { mount } from '@vue/test-utils';
import { expect, test, vi } from 'vitest';
import { previewImages } from '@/platform/feedback';
import pageImageBox from './pageImageBox.vue';

vi.mock('@/platform/feedback', () => ({ previewImages: vi.fn() }));

test('a picture that does not load makes way for the placeholder until there is another', async () => {
  // Of the two paths joined by a semicolon the first is shown. Its `#` must be escaped, or the
  // browser would cut the address off there.
  const cell = mount(pageImageBox, { props: { imageUrl: '/a #1.png;/b.png' } });
  const shown = () => cell.get('img').attributes('src');
  expect(shown()).toMatch(/\/ERP\/a %231\.png$/);
  await cell.get('img').trigger('error');
  expect(shown()).toMatch(/\/pic_null\.png$/);
  // The placeholder may fail to load as well; the address must then stay as it is.
  await cell.get('img').trigger('error');
  expect(shown()).toMatch(/\/pic_null\.png$/);
  await cell.setProps({ imageUrl: '/c.png' });
  expect(shown()).toMatch(/\/ERP\/c\.png$/);
});

test('a tap shows the picture among the others, and does not open the card around it', async () => {
  const opened = vi.fn();
  const card = mount({
    components: { pageImageBox },
    setup: () => ({ opened, list: ['/a.png', { url: '' }, { url: '/b.png' }] }),
    template: '<div @click="opened"><pageImageBox image-url="/b.png" :image-list="list" /></div>',
  });
  await card.get('button').trigger('click');
  expect(opened).not.toHaveBeenCalled();
  // The entry with an empty url is left out, so "/b.png" is at index 1 and not 2.
  expect(previewImages).toHaveBeenCalledWith(
    ['a', 'b'].map(name => expect.stringMatching(`/ERP/${name}.png$`)),
    1,
  );
});
