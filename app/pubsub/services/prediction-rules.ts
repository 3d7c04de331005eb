import { clock, toPhoneTime } from '#app/platform';

export const RESOLVED_PREDICTION_DURATION_SECONDS = 120;
/** A result is shown while the prediction ended less than this ago. */
export const RESOLVED_HIGHLIGHT_THRESHOLD_MS = 300_000;
/** An open prediction is shown while there is at least this long to take part. */
export const ACTIVE_HIGHLIGHT_THRESHOLD_SECONDS = 2;

interface Timing {
  createdAt?: string | null;
  predictionWindowSeconds?: number | null;
  endedAt?: string | null;
}

interface Outcome {
  id: string;
  totalPoints: number;
}

interface Decided<O extends Outcome = Outcome> {
  outcomes: readonly O[];
  winningOutcomeID?: string | null;
}

export interface ViewerPrediction {
  outcomeID: string | null;
  points: number;
  pointsWon: number | null;
  isResultAcknowledged: boolean | null;
}

type Stake = Pick<ViewerPrediction, 'outcomeID' | 'points'> & { pointsWon?: number | null };

export const isPredictionOpen = (status: string): boolean => status === 'ACTIVE';
export const isResolvedStatus = (status: string): boolean =>
  status === 'RESOLVE_PENDING' || status === 'RESOLVED';
export const predictionStage = (status: string): 'result' | 'active' =>
  isResolvedStatus(status) ? 'result' : 'active';

// Times

const secondsUntil = (endMs: number, now: number) => Math.max(0, (endMs - now) / 1000);

export function getSubmissionEndMs({ createdAt, predictionWindowSeconds }: Timing): number | null {
  return createdAt && predictionWindowSeconds
    ? toPhoneTime(Date.parse(createdAt)) + predictionWindowSeconds * 1000
    : null;
}

export function getRemainingSubmissionTime(prediction: Timing, now = clock().now()): number {
  const endMs = getSubmissionEndMs(prediction);
  return endMs === null ? 0 : secondsUntil(endMs, now);
}

export function getPredictionEndMs(status: string, prediction: Timing): number | null {
  if (isPredictionOpen(status)) return getSubmissionEndMs(prediction);
  if (!isResolvedStatus(status) || !prediction.endedAt) return null;
  return toPhoneTime(Date.parse(prediction.endedAt)) + RESOLVED_PREDICTION_DURATION_SECONDS * 1000;
}

export function getPredictionProgress(
  status: string,
  prediction: Timing,
  now = clock().now(),
): { durationSeconds: number; remainingSeconds: number } | null {
  if (isResolvedStatus(status)) {
    const durationSeconds = RESOLVED_PREDICTION_DURATION_SECONDS;
    const endMs = getPredictionEndMs(status, prediction);
    const remainingSeconds =
      endMs === null ? durationSeconds : Math.min(durationSeconds, secondsUntil(endMs, now));
    return { durationSeconds, remainingSeconds };
  }
  const { predictionWindowSeconds } = prediction;
  if (!isPredictionOpen(status) || !predictionWindowSeconds) return null;
  return {
    durationSeconds: predictionWindowSeconds,
    remainingSeconds: getRemainingSubmissionTime(prediction, now),
  };
}

export const shouldShowResolvedHighlight = (
  { endedAt }: Pick<Timing, 'endedAt'>,
  now = clock().now(),
): boolean =>
  Boolean(endedAt) && now - toPhoneTime(Date.parse(endedAt as string)) < RESOLVED_HIGHLIGHT_THRESHOLD_MS;

// Points

export const totalPoolPoints = (outcomes: readonly Pick<Outcome, 'totalPoints'>[]): number =>
  outcomes.reduce((pool, { totalPoints }) => pool + totalPoints, 0);

export function calculateUserWinnings(stake: number, outcomePoints: number, poolPoints: number): number {
  if (stake === 0) return 0;
  // No winnings: nobody bet against the outcome, or its total hasn't arrived yet.
  if (poolPoints === outcomePoints || outcomePoints <= 0) return stake;
  return Math.round(Math.max(stake + 1, (stake / outcomePoints) * poolPoints));
}

export const didUserWin = (prediction: Pick<Decided, 'winningOutcomeID'>, viewer?: Stake | null): boolean =>
  Boolean(viewer && prediction.winningOutcomeID) &&
  (Boolean(viewer?.pointsWon) || viewer?.outcomeID === prediction.winningOutcomeID);

/** The points won by a viewer. Assumes that they won: the chosen outcome isn't checked. */
export function getPointsWonByUser({ outcomes, winningOutcomeID }: Decided, viewer?: Stake | null): number {
  if (!viewer || !winningOutcomeID) return 0;
  if (typeof viewer.pointsWon === 'number') return viewer.pointsWon;
  const winner = outcomes.find(({ id }) => id === winningOutcomeID);
  return winner ? calculateUserWinnings(viewer.points, winner.totalPoints, totalPoolPoints(outcomes)) : 0;
}

export const outcomePercentage = (
  outcome: Pick<Outcome, 'totalPoints'>,
  outcomes: readonly Pick<Outcome, 'totalPoints'>[],
): number => (outcome.totalPoints / (totalPoolPoints(outcomes) || 1)) * 100;

export const outcomeReturnRatio = (
  outcome: Pick<Outcome, 'totalPoints'>,
  outcomes: readonly Pick<Outcome, 'totalPoints'>[],
): number | null => (outcome.totalPoints === 0 ? null : totalPoolPoints(outcomes) / outcome.totalPoints);

export function winnerFirstOutcomes<O extends Outcome>({
  outcomes,
  winningOutcomeID,
}: Decided<O>): readonly O[] {
  const at = outcomes.findIndex(({ id }) => id === winningOutcomeID);
  const winner = outcomes[at];
  return winner && at > 0 ? [winner, ...outcomes.filter((outcome) => outcome !== winner)] : outcomes;
}
