import { clock, isRecord, isWithin } from '#app/platform';
import { createStorageKey } from '#app/storage';

const DAY_MS = 86_400_000;
/** Less than a day: many channels begin at the same time each evening. */
const PAUSE_MS = DAY_MS / 2;

/** When a notification was first offered or last closed on this device, in epoch milliseconds. */
interface ResubState {
  lapsedAt: number;
}

type ResubStates = Readonly<Record<string, ResubState>>;

export const resubNotificationStates = createStorageKey<ResubStates>(
  'resubNotificationStates',
  {},
  (value) =>
    isRecord(value) &&
    Object.values(value).every((state) => isRecord(state) && typeof state.lapsedAt === 'number'),
);

export const withResubLapsed = (states: ResubStates, id: string): ResubStates => ({
  ...states,
  [id]: { lapsedAt: clock().now() },
});

/** A notification that wasn't shared is offered again on the next day. */
export const shouldPushResub = (state: ResubState | undefined): boolean =>
  !state || !isWithin(PAUSE_MS, state.lapsedAt);

/** Returns the same map when nothing is removed. */
export function pruneMonthOldResubStates(states: ResubStates): ResubStates {
  const kept = Object.entries(states).filter(([, state]) => isWithin(31 * DAY_MS, state.lapsedAt));
  return kept.length === Object.keys(states).length ? states : Object.fromEntries(kept);
}
