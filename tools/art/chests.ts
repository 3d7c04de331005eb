/** Makes the stand-in's emote chest clips: `npx tsx tools/art/chests.ts`. The results are in the repository. */
import { fileURLToPath } from 'node:url';
import { CLIP_SECONDS, CLIPS, frame } from '../../service/domains/chests/art';
import { FRAMES_PER_SECOND, makeTransparentClip } from './transparent-clip';

for (const { look, arrangement, clip, file, width, height } of CLIPS) {
  const seconds = CLIP_SECONDS[clip];
  const count = seconds * FRAMES_PER_SECOND;
  const frames = Array.from({ length: count }, (_, index) => frame(look, arrangement, clip, index / count));
  const script = `const frames = ${JSON.stringify(frames)};
  function drawFrame(context, progress) {
    for (const { path, fill, opacity, matrix } of frames[Math.round(progress * frames.length)]) {
      context.setTransform(...matrix);
      context.globalAlpha = opacity;
      context.fillStyle = fill;
      context.fill(new Path2D(path));
    }
  }`;
  const output = fileURLToPath(new URL(`../../service/domains/chests/clips/${file}`, import.meta.url));
  await makeTransparentClip(output, { width, height, seconds, script });
}
