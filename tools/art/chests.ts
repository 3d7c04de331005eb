/** Makes the stand-in's emote chest clips: `npx tsx tools/art/chests.ts`. The results are in the repository. */
import { fileURLToPath } from 'node:url';
import { CLIP_SECONDS, CLIPS, frame } from '../../service/domains/chests/art';
import { makeShapeClip } from './transparent-clip';

for (const { look, arrangement, clip, file, width, height } of CLIPS) {
  const output = fileURLToPath(new URL(`../../service/domains/chests/clips/${file}`, import.meta.url));
  await makeShapeClip(output, { width, height, seconds: CLIP_SECONDS[clip] }, (progress) =>
    frame(look, arrangement, clip, progress),
  );
}
