import type { Prediction } from '../../push/payloads';
import { perWorld, type World, type WorldUser } from '../../world';

export type Outcome = Prediction['outcomes'][number];

/** One viewer's points on one outcome. */
export interface Stake {
  id: string;
  user: WorldUser;
  event: PredictionEvent;
  outcome: Outcome;
  points: number;
  pointsWon: number | null;
  result: 'WIN' | 'LOSE' | 'REFUND' | null;
  isResultAcknowledged: boolean | null;
  predictedAt: string;
  updatedAt: string;
}

export interface PredictionEvent extends Prediction {
  channel: WorldUser;
  /** Stakes by user id. The crowd's stakes count only in the totals. */
  stakes: Map<string, Stake>;
}

export const stateOf = perWorld(() => ({
  /** All predictions, the latest first. */
  events: [] as PredictionEvent[],
  /** The viewers' settings by user id. */
  settings: new Map<string, { hasAcceptedTOS: boolean; isTemporaryChatBadgeEnabled: boolean }>(),
  /** Why viewers may not predict, by user id. */
  restrictions: new Map<string, string>(),
}));

export const isRunning = ({ status }: Prediction): boolean => status === 'ACTIVE' || status === 'LOCKED';

export const eventsOf = (world: World, channel: WorldUser): PredictionEvent[] =>
  stateOf(world).events.filter((event) => event.channel.id === channel.id);

export const eventById = (world: World, id: string): PredictionEvent | undefined =>
  stateOf(world).events.find((event) => event.id === id);

export const settingsOf = (world: World, viewer: WorldUser) =>
  stateOf(world).settings.get(viewer.id) ?? { hasAcceptedTOS: false, isTemporaryChatBadgeEnabled: false };
