import { act, waitFor } from '@testing-library/react';
import { createIntl } from 'react-intl';
import { expect, it } from 'vitest';
import { communityPrediction, GET_ACTIVE_PREDICTION_QUERY, predictionsUser } from '#app/pubsub';
import { ChannelProvider } from '#app/theatre-session';
import { createTestPush, renderWithProviders, testChannel } from '#test/kit';
import { addStake, storeEvent } from '../../../../service/domains/predictions/actions';
import { examplePrediction } from '../../../../service/push/examples';
import { type Prediction, predictionPayload } from '../../../../service/push/payloads';
import { createWorld, requireChannel, requireUser } from '../../../../service/world';
import { createServiceGraphQLClient } from '../../../../test/kit/service';
import { type PredictionPayload, selectPredictions } from '../../predictions';
import {
  createHighlightStackStore,
  type HighlightItem,
  HighlightStackProvider,
  useHighlightSelector,
} from '../store';
import { CommunityPredictionHighlightService } from './service';
import { createPredictionTracker } from './tracker';

const ago = (seconds: number) => new Date(Date.now() - seconds * 1000).toISOString();

/** A prediction of an hour ago, and what the viewer had staked on it. */
const EARLIER = { predictionID: 'earlier', userPrediction: { outcomeID: 'no', points: 999 } };

async function setUp(change: Partial<Prediction> = {}, earlierEnd = 3600) {
  const world = createWorld();
  const orla = requireChannel(world, 'orla');
  const me = requireUser(world, 'me');
  const cast = { now: Date.now(), chatter: requireUser(world, 'ada') };
  const ended = {
    id: 'earlier',
    status: 'RESOLVED',
    createdAt: ago(3700),
    endedAt: ago(earlierEnd),
  } as const;
  const earlier = storeEvent(world, orla, examplePrediction(cast, ended));
  const [, outcome] = earlier.outcomes;
  if (outcome) addStake(world, earlier, { user: me, outcome, points: 999 });
  const prediction = examplePrediction(cast, change);
  storeEvent(world, orla, prediction);
  const { client } = createServiceGraphQLClient({ world, viewer: 'me' });
  const push = createTestPush();
  const channel = testChannel({ id: orla.id, viewer: { id: me.id, isFollowing: true } });
  const seen = { cards: [] as readonly HighlightItem[] };
  function Probe() {
    seen.cards = useHighlightSelector((state) => state.highlights);
    return null;
  }
  renderWithProviders(
    <ChannelProvider value={channel}>
      <HighlightStackProvider>
        <CommunityPredictionHighlightService
          channelId={orla.id}
          channelLogin="orla"
          currentUserID={me.id}
          isLive
          isPortrait
          bar={null}
        />
        <Probe />
      </HighlightStackProvider>
    </ChannelProvider>,
    { graphql: client, push: push.client },
  );
  const cached = () =>
    selectPredictions(
      client.readQuery({ query: GET_ACTIVE_PREDICTION_QUERY, variables: { channelID: orla.id } }),
    );
  // The cache tells its readers in a later task.
  const settle = () => act(() => new Promise((resolve) => setTimeout(resolve)));
  await waitFor(() => expect(cached()).not.toEqual([]));
  await settle();

  async function send(update: Partial<Prediction>, at = Date.now(), type = 'event-updated') {
    act(() =>
      push.send(communityPrediction(orla.id), predictionPayload(type, { ...prediction, ...update }, at)),
    );
    await settle();
  }
  async function stake(points: number, timestamp: string) {
    const own = { id: 'own', event_id: prediction.id, outcome_id: 'yes', points };
    act(() =>
      push.send(predictionsUser(me.id), { type: 'prediction-placed', data: { timestamp, prediction: own } }),
    );
    await settle();
  }
  return {
    cards: () => seen.cards.map(({ event }) => event.payload as PredictionPayload),
    secondsLeft: () => seen.cards.map(({ expiresAt }) => expiresAt && (expiresAt - Date.now()) / 1000),
    cached,
    send,
    stake,
  };
}

it.each<[string, Partial<Prediction>, number, earlierEnd?: number]>([
  ['an open prediction', {}, 1],
  ['one about to close', { createdAt: ago(119) }, 0],
  ['a locked one', { status: 'LOCKED' }, 0],
  ['a locked one after a recent result', { status: 'LOCKED' }, 1, 200],
  ['a recent result', { status: 'RESOLVED', endedAt: ago(200) }, 1],
  ['an old result', { status: 'RESOLVED', endedAt: ago(300) }, 0],
])(
  'CommunityPredictionHighlightService seeds the stack from the query: %s',
  async (_, change, count, earlierEnd) => {
    expect((await setUp(change, earlierEnd)).cards()).toHaveLength(count);
  },
);

it('CommunityPredictionHighlightService removes a locked card, and brings it back with the result', async () => {
  const { cached, cards, send, stake } = await setUp();
  await stake(60, ago(1));
  await stake(50, ago(2));
  await send({ status: 'LOCKED' });
  expect(cards()).toEqual([]);
  await send({ status: 'RESOLVED', endedAt: ago(0), winningOutcome: { id: 'yes' } });
  expect(cards()).toMatchObject([
    { winningOutcomeID: 'yes', userPrediction: { points: 60 }, channelLogin: 'orla' },
  ]);
  expect(cards()[0]?.outcomes[0]?.badge).toBeDefined();
  expect(cached()).toMatchObject([{ userPrediction: { points: 60 } }, EARLIER]);
});

it.each<[string, Prediction['status'], number, number]>([
  ['a result', 'RESOLVED', 20, 100],
  ['a late result', 'RESOLVED', 200, 15],
  ['a cancellation', 'CANCELED', 0, 15],
])(
  'CommunityPredictionHighlightService: %s leaves without a mounted card',
  async (_, status, ended, seconds) => {
    const { secondsLeft, send, stake } = await setUp();
    expect(secondsLeft()).toEqual([undefined]);
    await send({ status, endedAt: ago(ended) });
    await stake(10, ago(0));
    const [left = 0] = secondsLeft();
    expect(Math.abs(left - seconds)).toBeLessThan(5);
  },
);

it('createPredictionTracker adds the winner whose message was missed', () => {
  const stack = createHighlightStackStore(() => 'stack');
  const tracker = createPredictionTracker({ stack, bar: null, readIntl: () => createIntl({ locale: 'en' }) });
  const pending: PredictionPayload = {
    predictionID: 'p',
    title: '',
    status: 'RESOLVE_PENDING',
    outcomes: [],
  };
  tracker.update(pending);
  tracker.applyReread([{ ...pending, status: 'RESOLVED', winningOutcomeID: 'yes' }]);
  expect(stack.getState().highlights).toMatchObject([{ event: { payload: { winningOutcomeID: 'yes' } } }]);
});

it('usePredictionLiveFold drops late updates, adds only created events, and keeps a known name', async () => {
  const { cached, send } = await setUp();
  const [{ outcomes = [] } = {}] = cached();
  const predictor = outcomes[0]?.topPredictors?.[0];
  const nameless = { id: 'stake', points: 1, user: { id: predictor?.userID, displayName: '' } };
  await send({ status: 'LOCKED', outcomes: [{ ...outcomes[0], topPredictors: [nameless] }] as never }, 2000);
  await send({ status: 'ACTIVE' }, 1000);
  await send({ id: 'unknown', outcomes: [] });
  expect(cached()).toMatchObject([
    { status: 'LOCKED', outcomes: [{ topPredictors: [{ displayName: predictor?.displayName }] }] },
    EARLIER,
  ]);
  await send({ id: 'next', outcomes: [], createdAt: ago(-1) }, 3000, 'event-created');
  expect(cached().map(({ predictionID }) => predictionID)).toEqual(['next', 'example-prediction', 'earlier']);
});

it('usePredictionLiveFold drops an old result once the next prediction begins', async () => {
  const { cached, send } = await setUp();
  const ids = () => cached().map(({ predictionID }) => predictionID);
  await send({ status: 'RESOLVED', endedAt: ago(200) });
  await send({ id: 'next', outcomes: [], createdAt: ago(-1) }, Date.now(), 'event-created');
  expect(ids()).toEqual(['next', 'example-prediction', 'earlier']);
  await send({ status: 'RESOLVED', endedAt: ago(300) });
  await send({ id: 'third', outcomes: [], createdAt: ago(-2) }, Date.now(), 'event-created');
  expect(ids()).toEqual(['third', 'next', 'earlier']);
});
