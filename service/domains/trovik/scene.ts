import type { Stage } from '../../part';
import { type Contribution, crowdContributes, isBusy, trainOf } from '../zelvane';
import { HEALTH, startTrovik } from './actions';

const ENDINGS = ['burst', 'expired', 'late-breaker'];
/** How long the card shows its first two messages. Earlier hits would have to wait for them. */
const INTRO_SECONDS = 12;

type Blow = [kind: Contribution['kind'], amount: number, thenWaitSeconds: number];

/** One hit of each tier, then two more. The last one cracks the prize. */
const OPENING: Blow[] = [
  ['sub', 1, 3],
  ['cheer', 200, 3],
  ['cheer', 800, 3],
  ['cheer', 2000, 4],
  ['gift', 2, 3],
  ['gift', 3, 4],
];
const FLOOD: Blow[] = Array.from({ length: 16 }, (_, index) => ['cheer', index % 3 ? 50 : 150, 0.1]);
const CLOSING: Blow[] = [
  ['cheer', 10, 19],
  ['gift', 6, 4],
  ['cheer', 2000, 5],
];

/** A Trovik from start to end. `ending` is one of `ENDINGS`; viewers can always break the prize sooner. */
export function* trovikScene(stage: Stage): Generator<number, void> {
  const { world, channel, options } = stage;
  const ending = String(options.ending ?? 'burst');
  if (!ENDINGS.includes(ending))
    throw new Error(`There is no ending "${ending}". There are: ${ENDINGS.join(', ')}`);
  if (isBusy(world, channel)) return;
  const expires = ending === 'expired';
  const train = startTrovik(stage, channel, {
    seconds: Number(options.seconds) || (expires ? 40 : 180),
    namesBreakerLate: ending === 'late-breaker',
  });
  const isRunning = () => trainOf(world, channel) === train;

  yield INTRO_SECONDS;
  for (const [kind, amount, seconds] of expires ? OPENING : [...OPENING, ...FLOOD, ...CLOSING]) {
    if (!isRunning()) return;
    crowdContributes(stage, kind, amount);
    yield seconds;
  }
  if (!expires && isRunning()) crowdContributes(stage, 'cheer', HEALTH - train.total);
  while (isRunning()) yield 1;
}
