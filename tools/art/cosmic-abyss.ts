/** Makes the stand-in's video for the cosmic abyss effect: `npx tsx tools/art/cosmic-abyss.ts`. Needs ffmpeg. */
import { execFileSync } from 'node:child_process';
import { fileURLToPath } from 'node:url';

const SECONDS = 6;
const output = fileURLToPath(
  new URL('../../service/domains/message-effects/cosmic-abyss.mp4', import.meta.url),
);

// Everything moves by whole turns of this angle, so that the loop has no seam.
const turn = `(2*PI*T/${SECONDS})`;
const cloud = (scale: number, direction: number) =>
  `pow(0.5+0.5*sin(X/${scale}+1.7*sin(Y/${scale * 0.6}+${turn})+${direction}*${turn}),2)`;
// A hash of the position picks the stars, and gives each its own twinkle.
const hash = 'mod(abs(sin(floor(X/2)*12.9898+floor(Y/2)*78.233))*43758.5453,1)';
const stars = `gt(${hash},0.99)*(120+120*sin(2*${turn}+${hash}*9000))`;
const channel = (base: number, violet: number, teal: number) =>
  `'min(255,${base}+${violet}*${cloud(48, 1)}+${teal}*${cloud(75, -1)}+${stars})'`;

execFileSync('ffmpeg', [
  ...['-y', '-loglevel', 'error', '-f', 'lavfi', '-i', `color=s=360x640:r=20:d=${SECONDS}`],
  ...['-vf', `format=gbrp,geq=r=${channel(14, 105, 0)}:g=${channel(6, 14, 62)}:b=${channel(40, 105, 80)}`],
  ...['-c:v', 'libx264', '-crf', '33', '-pix_fmt', 'yuv420p', '-movflags', '+faststart', output],
]);
