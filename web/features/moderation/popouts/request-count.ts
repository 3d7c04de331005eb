const MAX_SHOWN = 99;

interface RewardSummary {
  count: number;
  isCountAtMaximum: boolean;
}

/** The number of waiting requests: "7", "7+" where the service stopped counting, "99+", or empty for none. */
export function formatRequestCount(rewards: readonly RewardSummary[]): string {
  const total = rewards.reduce((sum, { count }) => sum + count, 0);
  if (total === 0) return '';
  if (total > MAX_SHOWN) return `${MAX_SHOWN}+`;
  return rewards.some((reward) => reward.isCountAtMaximum) ? `${total}+` : String(total);
}
