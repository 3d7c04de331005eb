import { clock } from '#app/platform';
import type { EarningSettings, ViewerPoints } from './query';

export interface EarnRateRow {
  key: string;
  label: string;
  value: string;
  note?: string;
}

type EarnKind = 'watch' | 'claim' | 'raid' | 'follow' | 'cheer' | 'gift';

export interface EarnRateLabels extends Record<EarnKind | 'streak', string> {
  formatPoints(points: number): string;
  formatAvailableAt(date: string): string;
  formatMaximumPoints(points: number): string;
  multiplierReason(reasonCode: string): string;
  formatMultiplier(multiplier: number): string;
}

/** The ways to earn a channel's points, as the tray lists them. */
export function buildEarnRateRows(
  earning: EarningSettings | null | undefined,
  labels: EarnRateLabels,
  limited: ViewerPoints['limitedEarnings'] | undefined,
): EarnRateRow[] {
  if (!earning) return [];
  function row(key: EarnKind, points: number | null, availableAt?: string | null): EarnRateRow {
    const plain = { key, label: labels[key], value: labels.formatPoints(points ?? 0) };
    const isWaiting = availableAt && Date.parse(availableAt) > clock().now();
    return isWaiting ? { ...plain, note: labels.formatAvailableAt(availableAt) } : plain;
  }
  const rows = [
    row('watch', earning.passiveWatchPoints),
    row('claim', earning.claimPoints),
    row('raid', earning.raidPoints),
    row('follow', earning.followPoints),
    row('cheer', earning.cheerPoints, limited?.cheerAvailableAt),
    row('gift', earning.subscriptionGiftPoints, limited?.subscriptionGiftAvailableAt),
  ];
  const streakPoints = earning.watchStreakPoints?.at(-1)?.points ?? 0;
  if (streakPoints > 0) {
    rows.push({ key: 'streak', label: labels.streak, value: labels.formatMaximumPoints(streakPoints) });
  }
  for (const multiplier of earning.multipliers ?? []) {
    if (!multiplier) continue;
    rows.push({
      key: `multiplier-${multiplier.reasonCode}`,
      label: labels.multiplierReason(multiplier.reasonCode),
      value: labels.formatMultiplier(multiplier.factor + 1),
    });
  }
  return rows;
}
