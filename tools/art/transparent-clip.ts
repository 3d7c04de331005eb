import { execFileSync } from 'node:child_process';
import type { Shape } from '../../service/images/shapes';
import { launchBrowser } from '../../test/browser/browser';

export const FRAMES_PER_SECOND = 30;
const STACK = 'format=rgba,split[color][alpha];[alpha]alphaextract,format=rgba[mask];[color][mask]vstack';

export interface TransparentClip {
  /** The size of the image. The video is twice as high. */
  width: number;
  height: number;
  seconds: number;
  /**
   * The source of a script that defines `drawFrame(context, progress)`. It runs in Chromium, on a cleared 2D canvas,
   * with a progress in [0, 1).
   */
  script: string;
}

/** Draws a clip and encodes it as the stacked `.webm` that `TransparentVideo` plays. Needs ffmpeg and Chromium. */
export async function makeTransparentClip(output: string, clip: TransparentClip): Promise<void> {
  const frameCount = Math.round(clip.seconds * FRAMES_PER_SECOND);
  const frames: Buffer[] = [];
  const browser = await launchBrowser();
  try {
    const page = await browser.newPage();
    await page.addScriptTag({ content: clip.script });
    for (let frame = 0; frame < frameCount; frame++) {
      const dataUri = await page.evaluate<string>(`{
        const canvas = Object.assign(document.createElement('canvas'), { width: ${clip.width}, height: ${clip.height} });
        drawFrame(canvas.getContext('2d'), ${frame / frameCount});
        canvas.toDataURL();
      }`);
      frames.push(Buffer.from(dataUri.slice(dataUri.indexOf(',') + 1), 'base64'));
    }
  } finally {
    await browser.close();
  }
  const input = ['-f', 'image2pipe', '-framerate', String(FRAMES_PER_SECOND), '-i', '-'];
  const codec = ['-c:v', 'libvpx-vp9', '-pix_fmt', 'yuv420p', '-crf', '32', '-b:v', '0'];
  execFileSync('ffmpeg', ['-y', '-loglevel', 'error', ...input, '-filter_complex', STACK, ...codec, output], {
    input: Buffer.concat(frames),
  });
}

/** Makes a clip from the shapes of each frame, at a progress in [0, 1). */
export function makeShapeClip(
  output: string,
  clip: Omit<TransparentClip, 'script'>,
  shapesAt: (progress: number) => Shape[],
): Promise<void> {
  const count = Math.round(clip.seconds * FRAMES_PER_SECOND);
  const frames = Array.from({ length: count }, (_, index) => shapesAt(index / count));
  const script = `const frames = ${JSON.stringify(frames)};
  function drawFrame(context, progress) {
    for (const { path, fill, opacity, matrix } of frames[Math.round(progress * frames.length)]) {
      context.setTransform(...matrix);
      context.globalAlpha = opacity;
      context.fillStyle = fill;
      context.fill(new Path2D(path));
    }
  }`;
  return makeTransparentClip(output, { ...clip, script });
}
