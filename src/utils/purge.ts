/** Each time the app comes to the foreground, replies older than ten minutes make room, and those of the future. */
import { cache, removeTargetKeyItems } from './cache';

const KEY = 'data_expiration';

export function purgeReplies() {
  const now = Math.floor(Date.now() / 1000) * 1000;
  const last = cache.get(KEY);
  if (last && now >= last && now <= last + 600000) return;
  if (last) removeTargetKeyItems('/app');
  cache.put(KEY, now);
}

export function watchForeground() {
  purgeReplies();
  document.addEventListener('visibilitychange', () => {
    if (document.visibilityState === 'visible') purgeReplies();
  });
}
