/** Reads the codes that come into the frame on the camera's picture. */
import { readCodes, type CodeFormat } from './codeReader';

const canvas = document.createElement('canvas');

/** The part of the picture that the frame shows; the picture fills its element and is cut at the edges. */
function cutFrame(video: HTMLVideoElement, frame: HTMLElement) {
  const [seen, cut] = [video.getBoundingClientRect(), frame.getBoundingClientRect()];
  const scale = Math.max(seen.width / video.videoWidth, seen.height / video.videoHeight);
  const left = (cut.left - seen.left - (seen.width - video.videoWidth * scale) / 2) / scale;
  const top = (cut.top - seen.top - (seen.height - video.videoHeight * scale) / 2) / scale;
  canvas.width = cut.width / scale;
  canvas.height = cut.height / scale;
  const pen = canvas.getContext('2d', { willReadFrequently: true })!;
  pen.drawImage(video, -left, -top);
  return pen.getImageData(0, 0, canvas.width, canvas.height);
}

interface CodeWatch {
  video: HTMLVideoElement;
  frame: HTMLElement;
  formats?: CodeFormat[];
  /** Called again and again while a code stays in the frame. */
  codeRead: (text: string) => void;
  failed: () => void;
}

/** Looks ten times a second; gives the function that ends it. */
export function watchCodes({ video, frame, formats, codeRead, failed }: CodeWatch) {
  const seen = new Set<string>();
  let isOver = false;

  async function look() {
    const next = Date.now() + 100;
    const texts = video.videoWidth ? await readCodes(cutFrame(video, frame), formats) : [];
    for (const text of texts) {
      if (isOver) return;
      // A moving picture can be misread once; the same text twice is no accident.
      if (seen.has(text)) codeRead(text);
      seen.add(text);
    }
    setTimeout(run, next - Date.now());
  }
  const run = () => {
    if (!isOver) look().catch(failed);
  };
  run();
  return () => {
    isOver = true;
  };
}
