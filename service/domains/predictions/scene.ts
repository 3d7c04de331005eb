import type { ControlInput, Stage } from '../../part';
import { below, crowdOf, pick } from '../../push/chance';
import { pointsSettingsOf } from '../channel-points';
import { endEvent, lockEvent, publishEvent, rankPredictor, storeEvent } from './actions';
import { eventsOf, isRunning, type Outcome, type PredictionEvent } from './state';

const TICK_SECONDS = 5;
const MAX_OUTCOMES = 10;
const ORDINALS = 'First Second Third Fourth Fifth Sixth Seventh Eighth Ninth Tenth'.split(' ');
const QUESTIONS: [question: string, ...outcomes: string[]][] = [
  ['Do we finish this tonight?', 'Of course', 'Never'],
  ['First try?', 'First try', 'Tenth try'],
  ['Under ten minutes?', 'Under', 'Over'],
  ['Will the cat come by?', 'It will', 'It is asleep'],
  ['Does the plan work?', 'It works', 'It falls apart'],
];

/** The winner that a control's input asks for, or a random one. Null: the prediction is cancelled. */
export function winnerOf(
  { world }: Pick<Stage, 'world'>,
  { outcomes }: PredictionEvent,
  { winner, cancel }: ControlInput,
): Outcome | null {
  if (cancel) return null;
  return outcomes[Number(winner) - 1] ?? pick(world, outcomes);
}

function openEvent({ world, channel, newId, options }: Stage): PredictionEvent {
  const count = Math.min(MAX_OUTCOMES, Number(options.outcomes) || 2);
  const [title, ...names] =
    count > 2
      ? ['Which try gets us through?', ...ORDINALS.slice(0, count).map((ordinal) => `${ordinal} try`)]
      : pick(world, QUESTIONS);
  const id = newId('prediction');
  return storeEvent(world, channel, {
    id,
    title,
    status: 'ACTIVE',
    createdAt: new Date(world.now()).toISOString(),
    lockedAt: null,
    endedAt: null,
    predictionWindowSeconds: Math.round(Number(options.seconds)) || 120,
    outcomes: names.map((name, index) => ({
      id: `${id}-outcome-${index + 1}`,
      title: name,
      color: names.length === 2 && index === 1 ? 'PINK' : 'BLUE',
      totalPoints: 0,
      totalUsers: 0,
      topPredictors: [],
    })),
    winningOutcome: null,
  });
}

function addCrowd(stage: Stage, event: PredictionEvent): void {
  const { world, newId } = stage;
  for (const outcome of event.outcomes) {
    const users = below(world, crowdOf(stage));
    const points = users * (50 + below(world, 950));
    outcome.totalUsers += users;
    outcome.totalPoints += points;
    const user = pick(world, world.chatters());
    if (points > 0 && !outcome.topPredictors.some((predictor) => predictor.user === user)) {
      rankPredictor(outcome, { id: newId('stake'), points: Math.ceil(points / 2), user });
    }
  }
}

/** A prediction. Options: `outcomes` (2 to 10), `seconds`, `winner` (counts from 1) and `cancel`. */
export function* playPrediction(stage: Stage): Generator<number, void> {
  const { world, channel, options } = stage;
  if (!pointsSettingsOf(world, channel).isEnabled || eventsOf(world, channel).some(isRunning)) return;
  const event = openEvent(stage);
  publishEvent(stage, event, 'event-created');

  for (let left = event.predictionWindowSeconds; left > 0; left -= TICK_SECONDS) {
    yield Math.min(left, TICK_SECONDS);
    if (event.status !== 'ACTIVE') break;
    addCrowd(stage, event);
    publishEvent(stage, event);
  }
  if (event.status === 'ACTIVE') lockEvent(stage, event);
  for (let left = event.predictionWindowSeconds / 2; left > 0 && isRunning(event); left -= TICK_SECONDS)
    yield Math.min(left, TICK_SECONDS);
  if (isRunning(event)) endEvent(stage, event, winnerOf(stage, event, options));
}
