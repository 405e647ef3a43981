/** Overlays that are loaded when they are first shown. */
import { ActionSheet, showImagePreview } from 'vant';
import 'vant/es/action-sheet/style';
import 'vant/es/image-preview/style';
import { createApp, h, ref } from 'vue';

export function openActionSheet(texts: string[]): Promise<number> {
  return new Promise(resolve => {
    const show = ref(false);
    const place = document.querySelector('#app')!.appendChild(document.createElement('div'));
    let chosen = -1;
    const sheet = createApp({
      mounted: () => (show.value = true),
      render: () =>
        h(ActionSheet, {
          show: show.value,
          actions: texts.map(name => ({ name })),
          cancelText: '取消',
          closeOnClickAction: true,
          'onUpdate:show': (shown: boolean) => (show.value = shown),
          onSelect: (_: unknown, index: number) => (chosen = index),
          onClosed: () => {
            sheet.unmount();
            place.remove();
            resolve(chosen);
          },
        }),
    });
    sheet.mount(place);
  });
}

export function openImagePreview(images: string[], startPosition: number) {
  showImagePreview({ images, startPosition, loop: true, closeable: true, teleport: '#app' });
}
