/*
 * Plugs the call-in queue into the service: its resolvers, a scene that plays it by itself,
 * controls to set it by hand, and the pages that it links to. Nearly all changes go through
 * changeQueue and inviteViewer, which also push them to the app. The beforePlay steps write to the
 * queue directly and push nothing. A timer drops viewers who have gone silent.
 */
import { escapeHtml, sendPage } from '../../http';
import type { ControlInput, Domain, Stage } from '../../part';
import { below } from '../../push/chance';
import { requireChannel, requireUser } from '../../world';
import {
  changeQueue,
  DEFAULT_RULES,
  dropSilentRequests,
  emptyQueue,
  inviteViewer,
  type QueueRules,
  queueOf,
} from './queue';
import { resolvers } from './resolvers';

const SWEEP_MS = 5000;
const STATUSES = ['OPEN', 'PAUSED', 'CLOSED_FOR_REQUESTS', 'CLOSED'];

/** The default rules, with those of the input in their place. */
function rulesOf(input: ControlInput): QueueRules {
  // Walks the default rules and not the input, so other fields such as channel or size are left
  // out. A rule that the input omits goes back to its default, whatever the queue had before.
  const entries = Object.entries(DEFAULT_RULES).map(([name, fallback]) => {
    const value = input[name] ?? fallback;
    // The default also sets the type: a cap of "5" throws, because 50 is a number.
    if (typeof value !== typeof fallback) throw new Error(`"${name}" must be a ${typeof fallback}`);
    return [name, value];
  });
  return Object.fromEntries(entries);
}

/** Opens a queue that the crowd fills, invites the first viewer who waits, and closes. */
function* queueScene(stage: Stage): Generator<number, void> {
  const { world, channel } = stage;
  const queue = queueOf(world, channel);
  // Leaves a queue alone that is already in use, for example one that the control has opened.
  if (queue.status !== 'CLOSED') return;
  changeQueue(stage, channel, { ...DEFAULT_RULES, status: 'OPEN', followers: world.random() < 0.3 });
  // The queue object stays current between the steps, since changeQueue writes into the same one.
  // If somebody closes the queue meanwhile, changeQueue sets the crowd back to 0 at each step.
  for (let steps = 6; steps > 0; steps--) {
    yield 10 + below(world, 15);
    // With a cap of 50, a crowd of 49 that would grow by 3 stops at 50.
    changeQueue(stage, channel, { crowd: Math.min(queue.cap, queue.crowd + below(world, 4)) });
  }
  // A Map keeps the order of insertion, and a new heartbeat doesn't move its viewer, so the first
  // key is whoever has waited longest.
  const [waitingId = ''] = queue.heartbeats.keys();
  const guest = world.users.get(waitingId);
  if (guest) inviteViewer(stage, queue, guest);
  yield 45;
  changeQueue(stage, channel, { status: 'CLOSED' });
}

export const requestToJoin: Domain = {
  title: 'Request to join',
  resolvers,
  scenes: { queue: { weight: 1, play: queueScene } },
  createPart(service) {
    // Makes requests lapse even when no client asks about the queue. With a limit of 90 s and a
    // sweep every 5 s, a silent request goes after about 95 s at the latest. Closing the part has
    // to stop the timer, or it would keep running on a service that is gone.
    const timer = setInterval(() => dropSilentRequests(service), SWEEP_MS);
    return { close: () => clearInterval(timer) };
  },
  controls: {
    queue: {
      about: `Sets a channel's call-in queue: status (${STATUSES.join(', ')}), size (the crowd's requests) and the rules ${Object.keys(DEFAULT_RULES).join(', ')}.`,
      example: { channel: 'orla', status: 'OPEN', size: 3 },
      run(input, service) {
        const { channel = 'orla', status = 'OPEN', size = 3 } = input;
        if (!STATUSES.includes(String(status))) throw new Error(`"status" is one of ${STATUSES.join(', ')}`);
        if (typeof size !== 'number' || size < 0) throw new Error('"size" must be a count');
        // The size replaces the crowd's requests and leaves waiting viewers in place. With the
        // status CLOSED it has no effect, as changeQueue then empties the queue.
        const change = { ...rulesOf(input), status: String(status), crowd: size };
        changeQueue(service, requireChannel(service.world, channel), change);
      },
    },
    'queue-invite': {
      about: 'A creator invites a viewer onto the stream.',
      example: { channel: 'orla', login: 'me' },
      run({ channel = 'orla', login = 'me' }, service) {
        const { world } = service;
        inviteViewer(service, queueOf(world, requireChannel(world, channel)), requireUser(world, login));
      },
    },
  },
  beforePlay: {
    'queue-opened'({ channel }, { world }) {
      queueOf(world, channel).status = 'OPEN';
    },
    'queue-joined'({ channel, viewer, now }, { world }) {
      // Resets the rules as well, so that a cap or a condition from earlier doesn't affect the
      // viewer who is put in the queue below.
      const queue = Object.assign(queueOf(world, channel), DEFAULT_RULES, { status: 'OPEN' });
      emptyQueue(queue);
      queue.heartbeats.set(viewer.id, now);
    },
    'queue-cleared': ({ channel }, { world }) => emptyQueue(queueOf(world, channel)),
  },
  pages: {
    '/popout/'({ response, url }, { world }) {
      // Takes the login out of a path such as /popout/orla/stagemate. Another path, or an unknown
      // login, returns false without a page.
      const channel = world.userByLogin(/^\/popout\/(\w+)\/stagemate$/.exec(url.pathname)?.[1] ?? '');
      if (!channel) return false;
      const body = `<p>Set up your microphone and camera to join ${escapeHtml(channel.displayName)} on stream.</p>`;
      return sendPage(response, 'Stagemate', body);
    },
    '/help/s/article/managing-your-phone-number': ({ response }) =>
      sendPage(
        response,
        'Managing your phone number',
        '<p>Verify a number with the code that we send to it.</p>',
      ),
  },
  thingsToTry: [
    {
      title: 'Ask to join a stream',
      hint: 'Tap the card or "Call In", and request. The control queue-invite lets you in.',
      channel: 'orla',
      steps: [['queue', { channel: 'orla' }]],
    },
    {
      title: 'An invitation onto the stream',
      hint: 'Callout, card and button all lead to the Stagemate page.',
      channel: 'orla',
      before: [['queue', { channel: 'orla' }]],
      steps: [['queue-invite', { channel: 'orla' }]],
    },
  ],
};
