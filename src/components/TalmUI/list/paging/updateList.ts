/**
 * `updateList` says that a record has changed. Of the open lists the one that was opened last takes its rows again;
 * when it is closed, the one below hears the event.
 */
import { onUnmounted } from 'vue';
import { bus } from '@/platform/bus';

const receivers: (() => void)[] = [];
bus.on('updateList', () => receivers.at(-1)?.());

export function onUpdateList(reload: () => void) {
  receivers.push(reload);
  onUnmounted(() => receivers.splice(receivers.indexOf(reload), 1));
}
