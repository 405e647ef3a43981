/** The phone's rear camera. */
import { onBeforeUnmount, onMounted, shallowRef } from 'vue';

export const openCamera = () =>
  navigator.mediaDevices.getUserMedia({
    video: { facingMode: 'environment', width: { ideal: 1920 }, height: { ideal: 1080 } },
  });

export const closeCamera = (picture?: MediaStream) => picture?.getTracks().forEach(track => track.stop());

/** The camera's picture, as long as the component stands and the app is in front. */
export function useCamera(failed: (error: Error) => void) {
  const picture = shallowRef<MediaStream>();
  let wanted: symbol | undefined;

  async function start() {
    stop();
    // Marks this start as the latest. `stop` or another start during the wait changes `wanted`, so
    // a stream that arrives too late is closed below instead of staying on with nobody to stop it.
    const own = (wanted = Symbol());
    try {
      const opened = await openCamera();
      if (wanted !== own) return closeCamera(opened);
      // Fires when the track ends by itself, not through `track.stop()`, so `stop` doesn't set off
      // a new start.
      opened.getVideoTracks()[0]!.onended = start;
      picture.value = opened;
    } catch (error) {
      if (wanted === own) failed(error as Error);
    }
  }

  function stop() {
    wanted = undefined;
    closeCamera(picture.value);
    picture.value = undefined;
  }

  const followApp = () => void (document.hidden ? stop() : start());
  onMounted(() => {
    document.addEventListener('visibilitychange', followApp);
    // The app may already be hidden when the component is mounted; then the camera stays off.
    followApp();
  });
  onBeforeUnmount(() => {
    document.removeEventListener('visibilitychange', followApp);
    stop();
  });
  return picture;
}
