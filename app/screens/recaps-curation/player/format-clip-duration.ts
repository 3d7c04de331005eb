import type { IntlShape } from 'react-intl';

/** 75.9 as "1:15". Minutes don't carry over into hours. */
export function formatClipDuration(intl: Pick<IntlShape, 'formatNumber'>, seconds: number): string {
  const whole = Math.max(0, Math.floor(seconds));
  const minutes = intl.formatNumber(Math.floor(whole / 60), { useGrouping: false });
  return `${minutes}:${intl.formatNumber(whole % 60, { useGrouping: false, minimumIntegerDigits: 2 })}`;
}
