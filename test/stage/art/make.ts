/** Makes the stage's transparent clip: `npx tsx test/stage/art/make.ts`. The result is in the repository. */
import { fileURLToPath } from 'node:url';
import { makeTransparentClip } from '../../../tools/art/transparent-clip';

// An opaque core in a half-transparent halo, with moons circling it.
const script = `function drawFrame(context, progress) {
  const disc = (x, y, radius, color) => {
    context.fillStyle = color;
    context.beginPath();
    context.arc(x, y, radius, 0, 2 * Math.PI);
    context.fill();
  };
  disc(120, 120, 80, 'rgba(181, 138, 242, 0.5)');
  disc(120, 120, 40, '#ffc83d');
  for (let moon = 0; moon < 3; moon++) {
    const angle = ((progress + moon) / 3) * 2 * Math.PI;
    disc(120 + 100 * Math.cos(angle), 120 + 100 * Math.sin(angle), 14, '#f72a6b');
  }
}`;

const output = fileURLToPath(new URL('orbit.webm', import.meta.url));
await makeTransparentClip(output, { width: 240, height: 240, seconds: 1, script });
