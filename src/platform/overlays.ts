/** Overlays that are loaded when they are first shown. */
import { ActionSheet, Dialog, showImagePreview } from 'vant';
import 'vant/es/action-sheet/style';
import 'vant/es/dialog/style';
import 'vant/es/image-preview/style';
import { createApp, h, nextTick, ref, type VNode } from 'vue';
import { coverPage, uncoverPage } from './covers';
import { useKeptFocus } from './keptFocus';

/** Puts something over the pages; gives the function that takes it away. */
export function openOverlay(render: () => VNode) {
  const place = document.querySelector('#app')!.appendChild(document.createElement('div'));
  const overlay = createApp({ render });
  overlay.mount(place);
  return () => {
    overlay.unmount();
    place.remove();
  };
}

/** The back key closes what lies over the page, not the page. Gives what to run when the user closes it otherwise. */
function coverUntil(close: () => void) {
  let isOpen = true;
  coverPage(() => {
    isOpen = false;
    close();
  });
  return () => void (isOpen && uncoverPage());
}

/** The second of two quick taps opens nothing. */
let hasPopup = false;

/** A pop-up that slides in, and gives its answer once it has slid out. */
function openPopup<T>(answer: T, render: (popup: object, answered: (answer: T) => void) => VNode): Promise<T> {
  if (hasPopup) return Promise.resolve(answer);
  hasPopup = true;
  return new Promise(resolve => {
    const show = ref(false);
    const closed = coverUntil(() => (show.value = false));
    const popup = {
      id: useKeptFocus(show),
      'aria-modal': true,
      closeOnPopstate: false,
      'onUpdate:show': closed,
      onClosed: () => {
        hasPopup = false;
        close();
        resolve(answer);
      },
    };
    const close = openOverlay(() => render({ ...popup, show: show.value }, given => (answer = given)));
    show.value = true;
  });
}

export const openActionSheet = (texts: string[]) =>
  openPopup(-1, (popup, answered) =>
    h(ActionSheet, {
      ...popup,
      actions: texts.map(name => ({ name })),
      cancelText: '取消',
      closeOnClickAction: true,
      onSelect: (_: unknown, index: number) => answered(index),
    }),
  );

/** Fulfils with true when the user chose to delete. */
export const openDeleteSheet = () =>
  openPopup(false, (popup, answered) =>
    h(
      ActionSheet,
      {
        ...popup,
        actions: [{ name: '删除', color: 'var(--danger)' }],
        cancelText: '取消',
        closeOnClickAction: true,
        onSelect: () => answered(true),
      },
      {
        action: () =>
          h('span', { style: 'display: inline-flex; gap: 6px; align-items: center' }, [
            h('i', { class: 'tl-icon', ariaHidden: true, style: '--icon: var(--icon-trash); font-size: 20px' }),
            '删除',
          ]),
      },
    ),
  );

/** Fulfils with true when the message was confirmed. */
export const openDialog = (message: string, hasCancel: boolean) =>
  openPopup(false, (popup, answered) =>
    h(Dialog, {
      ...popup,
      title: '提示',
      'aria-label': message,
      'aria-labelledby': undefined,
      message,
      confirmButtonText: '确定',
      showCancelButton: hasCancel,
      onConfirm: () => answered(true),
    }),
  );

let preview: ReturnType<typeof showImagePreview>;

/** The key that has opened a picture closes it, too. */
function pressed(event: KeyboardEvent) {
  // A scanner's code goes to the document below.
  if (event.defaultPrevented || !['Escape', 'Enter', ' '].includes(event.key)) return;
  event.preventDefault();
  if (!event.repeat) preview?.close();
}

export function openImagePreview(images: string[], startPosition: number) {
  if (preview) return;
  const show = ref(false);
  const dialog = { id: useKeptFocus(show), tabindex: 0, 'aria-modal': true, 'aria-label': '图片' };
  const closed = coverUntil(() => preview?.close());
  const onClose = () => {
    removeEventListener('keydown', pressed);
    preview = undefined;
    show.value = false;
    closed();
  };
  addEventListener('keydown', pressed);
  show.value = true;
  const options = { ...dialog, loop: true, closeable: true, closeOnPopstate: false, teleport: '#app' };
  preview = showImagePreview({ ...options, images, startPosition, onClose });
  // The control kit leaves its close mark without a name.
  void nextTick(() => document.querySelector('.van-image-preview__close-icon')?.setAttribute('aria-label', '关闭'));
}
