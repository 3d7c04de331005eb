import type { Stage } from '../../part';
import { below, pick } from '../../push/chance';
import type { WorldUser } from '../../world';
import {
  endSession,
  joinSession,
  leaveSession,
  requireSession,
  sessionOf,
  startSession,
} from '../shared-chat';
import {
  APPROACH_SECONDS,
  crowdContributes,
  publishTrain,
  runOut,
  startApproach,
  startTrain,
} from './actions';
import { contributionsIn, personOf } from './records';
import {
  approachOf,
  goalOf,
  isBusy,
  POINTS,
  stateOf,
  sumOf,
  type Train,
  type TrainOptions,
  trainOf,
  type Variant,
} from './state';

type Steps = Generator<number, void>;

const VARIANTS: Record<string, Variant> = {
  regular: 'REGULAR',
  golden: 'GOLDEN_PELKO',
  mythic: 'MYTHIC',
  community: 'COMMUNITY',
  treasure: 'TREASURE',
};

/** Pauses that let the card finish what it shows. */
const PAUSE_SECONDS = { start: 18, step: 5, levelUp: 12, interlude: 24, leaving: 14 };
const LEVEL_SECONDS = 75;
const LAST_LEVEL = 3;
const SHARED_CHANNELS = 5;

/** Reads the options `variant`, `record` and `seconds` of a scene or a control. */
export function trainOptionsOf({ variant = 'regular', record, seconds }: Stage['options']): TrainOptions {
  if (!Object.hasOwn(VARIANTS, String(variant))) {
    throw new Error(`There is no "${variant}". There are: ${Object.keys(VARIANTS).join(', ')}`);
  }
  return {
    variant: VARIANTS[String(variant)] as Variant,
    ...(Boolean(record) && { recordLevel: 2 }),
    ...(Number(seconds) > 0 && { seconds: Number(seconds) }),
  };
}

const isRunning = ({ world }: Stage, train: Train) => stateOf(world).trains.has(train);

/** Stops the steps once the train has ended, as a control may end it at any time. */
function* whileRunning(stage: Stage, train: Train, steps: Steps): Steps {
  for (const seconds of steps) {
    yield seconds;
    if (!isRunning(stage, train)) return;
  }
}

/** The crowd of `channel` completes the current level, in about four contributions. */
function* fillLevel(stage: Stage, train: Train, channel: WorldUser): Steps {
  const { level } = train;
  const step = goalOf(level) / 4;
  while (train.level === level) {
    const there = { ...stage, channel };
    if (below(stage.world, 2) === 0) crowdContributes(there, 'gift', Math.ceil(step / POINTS.SUBS));
    else crowdContributes(there, 'cheer', step);
    if (train.level === level) yield PAUSE_SECONDS.step;
  }
}

function* waitOut(stage: Stage, train: Train): Steps {
  let deadline: number;
  // A viewer's gift may bring another level, and with it more time.
  do {
    deadline = train.expiresAt;
    yield Math.max(0, deadline - stage.world.now()) / 1000;
  } while (train.expiresAt !== deadline);
  runOut(stage, train);
}

function* ride(stage: Stage, train: Train): Steps {
  yield PAUSE_SECONDS.start;
  while (train.level < LAST_LEVEL) {
    yield* fillLevel(stage, train, stage.channel);
    yield train.level < LAST_LEVEL ? PAUSE_SECONDS.levelUp : PAUSE_SECONDS.interlude;
  }
  crowdContributes(stage, 'cheer', 300);
  yield* waitOut(stage, train);
}

/** A Zelvane. Options: `variant`, `record`, `seconds` for each level, and `starts: false` to end with the approach. */
export function* zelvaneScene(stage: Stage): Steps {
  const { world, channel, options, isSpontaneous } = stage;
  if (isBusy(world, channel)) return;
  const chosen = isSpontaneous ? { variant: pick(world, ['regular', ...Object.keys(VARIANTS)]) } : options;
  startApproach(stage, channel, { seconds: LEVEL_SECONDS, ...trainOptionsOf(chosen) });
  for (const seconds of [APPROACH_SECONDS.stepDown, PAUSE_SECONDS.step]) {
    yield seconds;
    if (!approachOf(world, channel)) break;
    if (options.starts !== false) crowdContributes(stage, 'cheer', 100);
  }
  const train = trainOf(world, channel);
  if (train) yield* whileRunning(stage, train, ride(stage, train));
}

/** Adds channels to a train, with records that none of them will beat by chance. */
function board(train: Train, guests: WorldUser[]): void {
  train.channels.push(...guests);
  train.sharedRecords = new Map(train.channels.map((channel) => [channel, 50_000]));
}

function leave(stage: Stage, train: Train, channel: WorldUser): void {
  publishTrain(stage, train, 'zelvane-shared-channel-left', { channel_left_user_id: channel.id });
  const session = sessionOf(stage.world, channel);
  // The train stays with the channel that started it.
  if (channel === train.channel) {
    train.channels = [channel];
    if (session) endSession(stage, session);
  } else {
    train.channels = train.channels.filter((other) => other !== channel);
    if (session) leaveSession(stage, session, channel);
  }
}

function freeChannels({ world, channel }: Stage): WorldUser[] {
  return world
    .liveChannels()
    .filter((other) => other !== channel && !isBusy(world, other) && !sessionOf(world, other));
}

function* rideTogether(stage: Stage, train: Train, invited: WorldUser[]): Steps {
  const { world, channel, options } = stage;
  const canBoard = (other: WorldUser) => !isBusy(world, other) && sessionOf(world, other) !== undefined;
  const gift = (where: WorldUser, count: number) =>
    crowdContributes({ ...stage, channel: where }, 'gift', count);
  crowdContributes(stage, 'cheer', 700);
  yield PAUSE_SECONDS.start;

  const partner = invited.find(canBoard);
  if (!partner) return;
  board(train, [partner]);
  publishTrain(stage, train, 'zelvane-shared-conversion');
  gift(partner, 1);
  yield PAUSE_SECONDS.step;

  if (!sessionOf(world, channel)) return;
  const guests = invited.filter(canBoard);
  board(train, guests);
  publishTrain(stage, train, 'zelvane-shared-merge-trains', { joining_channels: guests.map(personOf) });
  yield PAUSE_SECONDS.interlude;

  for (const [index, guest] of guests.entries()) {
    crowdContributes({ ...stage, channel: guest }, 'cheer', 100 + 50 * index);
  }
  yield PAUSE_SECONDS.interlude;

  const leaver = guests.at(-1);
  if (leaver) leave(stage, train, leaver);
  // The partner fills this level alone, and so takes the lead.
  yield* fillLevel(stage, train, partner);
  yield PAUSE_SECONDS.interlude + PAUSE_SECONDS.step;

  train.sharedRecords?.set(partner, sumOf(contributionsIn(train, partner), 'points'));
  gift(partner, 1);
  yield PAUSE_SECONDS.levelUp;

  if (options.leaves === false) return;
  leave(stage, train, channel);
  yield PAUSE_SECONDS.leaving;
}

/** A shared Zelvane. Options: those of `zelvane` but `starts`, and `leaves: false` to reach the end together. */
export function* sharedZelvaneScene(stage: Stage): Steps {
  const { world, channel } = stage;
  if (isBusy(world, channel) || sessionOf(world, channel)) return;
  const options = { seconds: 120, ...trainOptionsOf(stage.options) };
  const [partner, ...guests] = freeChannels(stage).slice(0, SHARED_CHANNELS - 1);
  if (!partner) return;
  // The chats join first: every later join would put the shared chat's card in front of the train's.
  startSession(stage, channel, partner);
  const session = requireSession(world, channel);
  for (const guest of guests) joinSession(stage, session, guest);
  yield PAUSE_SECONDS.step;

  if (!isBusy(world, channel)) {
    const train = startTrain(stage, channel, options);
    yield* whileRunning(stage, train, rideTogether(stage, train, [partner, ...guests]));
    runOut(stage, train);
    yield PAUSE_SECONDS.interlude + PAUSE_SECONDS.levelUp;
  }
  if (sessionOf(world, channel) === session) endSession(stage, session);
}
