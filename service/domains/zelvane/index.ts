/*
 * Plugs the Zelvane into the service: seed, flags, scenes, the resolver that reads a channel's
 * train, and the controls that change it by hand. Trains and approaches live in one store for each
 * world, which the resolver, the controls and the timer share, so a change made by one is seen by
 * the others. The controls check their input and look up the channel, then leave the work to the
 * actions. A timer runs out the trains whose time is up.
 */
import type { ControlInput, Domain, ServiceContext } from '../../part';
import { requireChannel, requireUser, type WorldUser } from '../../world';
import { contributeInChat, endTrain, runOut, startTrain } from './actions';
import { approachingOf, executionOf, variantOf } from './records';
import { seedRewards } from './rewards';
import { sharedZelvaneScene, trainOptionsOf, zelvaneScene } from './scenes';
import { approachOf, isEligible, stateOf, type Train, trainOf } from './state';

export { contribute, crowdContributes, endTrain, publishTrain, restartClock, startTrain } from './actions';
export { grantRewards } from './rewards';
export {
  type Contribution,
  isBusy,
  isEligible,
  keepTrain,
  recordTotalOf,
  type Train,
  type TrainRules,
  trainOf,
  type Variant,
} from './state';

const KINDS = ['gift', 'sub', 'cheer'] as const;
const MAX_AMOUNT = 100_000;

/**
 * A channel that is still approaching has no train yet, so it gets the error too.
 */
function requireTrain({ channel = 'orla' }: ControlInput, { world }: ServiceContext): Train {
  const train = trainOf(world, requireChannel(world, channel));
  if (!train) throw new Error(`${channel} has no train`);
  return train;
}

export const zelvane: Domain = {
  title: 'Zelvane',
  seed: seedRewards,
  flags: {
    zelvane_availability_sample_rate: 1,
    'Emberlow-Zelvane-Landscape-Availability-String': 'both',
    'Emberlow-Zelvane-Landscape': 'both',
  },
  scenes: {
    zelvane: { weight: 1, play: zelvaneScene },
    'zelvane-shared': { weight: 1, play: sharedZelvaneScene },
  },
  resolvers: {
    Channel: {
      // `trainOf` matches any channel in which the train runs, so a guest of a shared train gets
      // the same train, but with its own colour in `config`. The `&&` chains pass on a missing
      // train, viewer or approach without building the object.
      zelvane({ login }: WorldUser, _args, { world, viewer }) {
        // Trains and approaches are found by comparing user objects, not ids, so the login is
        // first turned into the world's user object.
        const channel = requireUser(world, login);
        const train = trainOf(world, channel);
        const approach = approachOf(world, channel);
        return {
          execution: train && {
            ...executionOf(world, train, channel),
            ...variantOf(train, 'status'),
            self: viewer && { isEligibleForRewards: isEligible(train, viewer) },
          },
          approaching: approach && approachingOf(world, approach, channel),
        };
      },
    },
  },
  controls: {
    'zelvane-start': {
      about: 'Starts a train that only contributions move. Takes "variant", "record" and "seconds".',
      example: { channel: 'orla', variant: 'treasure' },
      run({ channel = 'orla', ...options }, service) {
        return {
          id: startTrain(service, requireChannel(service.world, channel), trainOptionsOf(options)).id,
        };
      },
    },
    'zelvane-contribute': {
      about: 'Somebody contributes to a Zelvane, also before it has started. "kind": gift, sub or cheer.',
      example: { channel: 'orla', who: 'mira', kind: 'gift', amount: 2 },
      run({ channel = 'orla', who = 'mira', kind = 'gift', amount = 1 }, service) {
        const { world } = service;
        const known = KINDS.find((name) => name === kind);
        // Text is accepted too: "2" counts as 2, while 1.5, 0 and "two" (NaN) are refused below.
        const count = Number(amount);
        if (!known) throw new Error(`There is no "${kind}". There are: ${KINDS.join(', ')}`);
        if (!Number.isInteger(count) || count < 1 || count > MAX_AMOUNT) {
          throw new Error(`The amount is a whole number from 1 to ${MAX_AMOUNT}`);
        }
        contributeInChat(service, requireUser(world, who), requireChannel(world, channel), known, count);
      },
    },
    'zelvane-end': {
      about: 'Ends the train or its approach now, if there is one. COMPLETED grants the rewards.',
      example: { channel: 'orla', reason: 'COMPLETED' },
      run({ channel = 'orla', reason = 'COMPLETED' }, service) {
        const host = requireChannel(service.world, channel);
        // Both steps do nothing for an idle channel. That lets `thingsToTry` clear a channel with
        // this control first, which matters because `zelvaneScene` returns at once for a busy one.
        // Called for a guest, it ends the shared train for all its channels.
        stateOf(service.world).approaches.delete(host);
        const train = trainOf(service.world, host);
        if (train) endTrain(service, train, String(reason));
      },
    },
    'zelvane-run-out': {
      about: 'Lets the time of a train run out now.',
      example: { channel: 'orla' },
      // Goes through `runOut` like the timer, so no reason can be chosen, and unlike `zelvane-end`
      // it throws if there is no train.
      run: (input, service) => runOut(service, requireTrain(input, service)),
    },
  },
  thingsToTry: [
    {
      title: 'Ride a Zelvane',
      hint: 'Expand the card, and gift or cheer to earn a chest.',
      channel: 'orla',
      before: [['zelvane-end', { channel: 'orla', reason: 'EXPIRED' }]],
      steps: [['perform', { scene: 'zelvane', channel: 'orla' }]],
    },
    {
      title: 'A Zelvane over a portrait stream',
      hint: 'Expand the card. In landscape with the chat hidden, it shows over the video.',
      channel: 'juniper',
      before: [['zelvane-end', { channel: 'juniper', reason: 'EXPIRED' }]],
      steps: [['perform', { scene: 'zelvane', channel: 'juniper' }]],
    },
    {
      title: 'A Treasure Train breaks the record',
      channel: 'orla',
      before: [['zelvane-end', { channel: 'orla', reason: 'EXPIRED' }]],
      steps: [['perform', { scene: 'zelvane', channel: 'orla', variant: 'treasure', record: true }]],
    },
    {
      title: 'Five channels share a Zelvane',
      hint: 'The standings show after each level.',
      channel: 'orla',
      before: [
        ['zelvane-end', { channel: 'orla', reason: 'EXPIRED' }],
        ['shared-chat-end', { channel: 'orla' }],
      ],
      steps: [['perform', { scene: 'zelvane-shared', channel: 'orla' }]],
    },
  ],
  createPart(service) {
    const { world } = service;
    const timer = setInterval(() => {
      // The check comes once a second, so a train may outlast `expiresAt` by about that much. A
      // JavaScript Set allows entries to be removed while it is iterated. Approaches need no such
      // sweep, since `approachOf` ignores expired ones.
      for (const train of stateOf(world).trains) if (train.expiresAt <= world.now()) runOut(service, train);
    }, 1000);
    // Without this the interval would go on after the part is closed and hold on to the world.
    return { close: () => clearInterval(timer) };
  },
};
