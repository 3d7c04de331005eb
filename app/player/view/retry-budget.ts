export const NETWORK_RETRY_RECENT_WINDOW_MS = 60_000;
export const NETWORK_RETRY_RECENT_LIMIT = 5;
export const NETWORK_RETRY_TOTAL_LIMIT = 10;

/** Limits network retries, so that an unstable connection doesn't reload the stream without end. */
export interface NetworkRetryBudget {
  /** The load on which the last retry was spent. */
  spentOnLoad: string | null;
  /** The load that was last seen playing. */
  confirmedLoad: string | null;
  /** The times of the retries within the last window. */
  recent: number[];
  /** The number of retries since a load was last seen playing. */
  total: number;
}

export const createNetworkRetryBudget = (): NetworkRetryBudget => ({
  spentOnLoad: null,
  confirmedLoad: null,
  recent: [],
  total: 0,
});

export const resetNetworkRetryBudget = (budget: NetworkRetryBudget): void =>
  void Object.assign(budget, createNetworkRetryBudget());

export function consumeNetworkRetry(
  budget: NetworkRetryBudget,
  loadKey: string,
  now: number,
): 'armed' | 'in-flight' | 'exhausted' {
  if (budget.spentOnLoad === loadKey) return 'in-flight';
  budget.recent = budget.recent.filter((at) => now - at < NETWORK_RETRY_RECENT_WINDOW_MS);
  if (budget.recent.length >= NETWORK_RETRY_RECENT_LIMIT || budget.total >= NETWORK_RETRY_TOTAL_LIMIT) {
    return 'exhausted';
  }
  budget.recent.push(now);
  budget.total++;
  budget.spentOnLoad = loadKey;
  return 'armed';
}

/** Resets the total once a load plays; the window of recent retries is kept. */
export function forgiveNetworkRetryTotal(budget: NetworkRetryBudget, loadKey: string): void {
  if (budget.confirmedLoad === loadKey) return;
  budget.confirmedLoad = loadKey;
  budget.total = 0;
}
