/** Makes the stand-in's Trovik clips: `npx tsx tools/art/trovik.ts`. The results are in the repository. */
import { fileURLToPath } from 'node:url';
import { BREAK_CLIP, breakFrame, MARKER_CLIPS, markerFrame } from '../../service/domains/trovik/art';
import type { Shape } from '../../service/images/shapes';
import { makeShapeClip } from './transparent-clip';

/**
 * The clips are square, so one size serves as both width and height. The path is resolved from
 * this module, so the working directory does not matter.
 */
function make({ file, size, seconds }: typeof BREAK_CLIP, shapesAt: (progress: number) => Shape[]) {
  const output = fileURLToPath(new URL(`../../service/domains/trovik/clips/${file}`, import.meta.url));
  return makeShapeClip(output, { width: size, height: size, seconds }, shapesAt);
}

await make(BREAK_CLIP, breakFrame);
// Waiting for each clip keeps a single browser open at a time.
for (const clip of MARKER_CLIPS) await make(clip, (progress) => markerFrame(clip.look, clip.size, progress));
