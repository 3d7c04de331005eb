import { createFact } from '../fact';

const isConsumed = createFact(false);

/** True once a page has claimed the app's launch for its measurements. */
export const isAppLaunchConsumed = isConsumed.get;
export const subscribeAppLaunchConsumed = isConsumed.subscribe;
export const __resetAppLaunch = isConsumed.__reset;

export const peekAppLaunch = (): boolean => !isConsumed.get();

/** Answers true only to the first caller. */
export function consumeAppLaunch(): boolean {
  const isFirst = peekAppLaunch();
  isConsumed.set(true);
  return isFirst;
}
