/*
 * Registers predictions with the service: resolvers, scene, controls, pictures, a help page and
 * suggestions to try. The controls act on a channel's running prediction through lockEvent and
 * endEvent, which publish. The steps under beforePlay bring the world in line with an example
 * message, and create the example's event where an earlier step was skipped.
 */
import { sendPage } from '../../http';
import type { ControlInput, Domain } from '../../part';
import { examplePrediction } from '../../push/examples';
import { requireChannel, requireUser, type World } from '../../world';
import { addStake, endEvent, lockEvent, storeEvent } from './actions';
import { resolvers } from './resolvers';
import { playPrediction, winnerOf } from './scene';
import { eventById, eventsOf, isRunning, stateOf } from './state';

export { addStake, storeEvent } from './actions';

/**
 * Takes the first running event of the channel, and throws if there is none, so the controls never
 * act on an event that has ended.
 */
function runningEvent(world: World, { channel }: ControlInput) {
  const event = eventsOf(world, requireChannel(world, channel)).find(isRunning);
  if (!event) throw new Error('No prediction is running there');
  return event;
}

type BeforePlay = NonNullable<Domain['beforePlay']>[string];

/** The example's event, created if `play prediction-start` was skipped. */
function exampleEvent(...[cast, { world }]: Parameters<BeforePlay>) {
  const prediction = examplePrediction(cast);
  // Keeps a stored event as it is, with its stakes; storing it again would empty them.
  return eventById(world, prediction.id) ?? storeEvent(world, cast.channel, prediction);
}

export const predictions: Domain = {
  title: 'Predictions',
  resolvers,
  scenes: { prediction: { weight: 1, play: playPrediction } },
  controls: {
    'prediction-lock': {
      about: "Closes the submissions of a channel's prediction.",
      example: { channel: 'orla' },
      run: (input, service) => lockEvent(service, runningEvent(service.world, input)),
    },
    'prediction-end': {
      about: 'Pays a prediction out; the winner counts from 1. With "cancel": true it refunds the stakes.',
      example: { channel: 'orla', winner: 1 },
      run(input, service) {
        const event = runningEvent(service.world, input);
        // The winner is an outcome object of this event or null, and endEvent takes null as a
        // cancellation.
        endEvent(service, event, winnerOf(service, event, input));
      },
    },
    'prediction-region': {
      about: 'Lets a viewer predict only without points. Without a restriction, lifts that.',
      example: { viewer: 'me', restriction: 'REGION_LOCKED' },
      run({ viewer = 'me', restriction }, { world }) {
        const { id } = requireUser(world, viewer);
        // The text is stored as given, and makePrediction returns it as the refusal code when the
        // viewer stakes points. While it is set, a stake of 0 is accepted.
        if (restriction) stateOf(world).restrictions.set(id, String(restriction));
        else stateOf(world).restrictions.delete(id);
      },
    },
  },
  beforePlay: {
    'prediction-start': (cast, { world }) => storeEvent(world, cast.channel, examplePrediction(cast)),
    'prediction-locked'(cast, service) {
      // Sets only the status. lockEvent would also publish an update of its own.
      exampleEvent(cast, service).status = 'LOCKED';
    },
    'prediction-result'(cast, service) {
      const event = exampleEvent(cast, service);
      // The first outcome wins. Viewers' stakes on the event are paid out and their results
      // published here, too.
      endEvent(service, event, winnerOf(service, event, { winner: 1 }));
    },
    'prediction-placed'(cast, service) {
      const event = exampleEvent(cast, service);
      const [outcome] = event.outcomes;
      // Adds the 50 points only if the viewer has no stake, so playing the message again does not
      // raise it. addStake leaves the balance alone.
      if (outcome && !event.stakes.has(cast.viewer.id)) {
        addStake(service.world, event, { user: cast.viewer, outcome, points: 50 });
      }
    },
  },
  pictures: {
    outcome(name) {
      // "blue-3" gives the color blue and the number 3. For another name exec returns null, the
      // empty list leaves color undefined, and there is no picture. The pattern also ensures that
      // only digits reach the markup below.
      const [, color, number] = /^(blue|pink)-(\d+)$/.exec(name) ?? [];
      if (!color) return null;
      const fill = color === 'blue' ? '#1F69FF' : '#E0008E';
      return {
        width: 72,
        height: 72,
        body: `<path d="M36 2l30 17v34L36 70 6 53V19z" fill="${fill}"/><text x="36" y="49" text-anchor="middle" font-family="sans-serif" font-size="36" font-weight="700" fill="#fff">${number}</text>`,
      };
    },
  },
  pages: {
    '/help/s/article/predictions': ({ response }) =>
      sendPage(
        response,
        'About predictions',
        '<p>Put points on one outcome. Those who were right share all the points. A moderator who takes part cannot choose the winner.</p>',
      ),
  },
  thingsToTry: [
    {
      title: 'Predict and win',
      hint: 'Open the card above chat, or the points tray. The first outcome wins.',
      channel: 'orla',
      steps: [['perform', { scene: 'prediction', channel: 'orla', seconds: 40, winner: 1 }]],
    },
    {
      title: 'Five outcomes, as a moderator',
      hint: 'Swipe through the outcomes. It is cancelled in the end, and the stake comes back.',
      channel: 'marlow',
      steps: [
        ['perform', { scene: 'prediction', channel: 'marlow', outcomes: 5, seconds: 40, cancel: true }],
      ],
    },
  ],
};
