/*
 * Runs both reward summaries on the same lists, to show how they differ in order, wording and what
 * they omit.
 */
import { createIntl } from 'react-intl';
import { expect, it } from 'vitest';
import { type RewardItem, rewardSummary, trovikRewardSummary } from './rewards';

const intl = createIntl({ locale: 'en' });
const emote = (id: string, token?: string): RewardItem => ({ rewardType: 'EMOTE', id, token });
const badge = (id: string): RewardItem => ({ rewardType: 'BADGE', id });

// In the first row one summary moves id 80393 behind the plain emotes, while the other names only
// the first emote with a token, "A".
it.each([
  [
    [badge('b'), emote('1', 'A'), emote('80393', 'G'), emote('2', 'B')],
    'A Emote, B Emote, Golden Pelko for 24 hours, and Conductor Badge',
    'A emote for 24 hours, Breaker Badge',
  ],
  [[emote('80393', 'G'), emote('80393', 'G')], 'Golden Pelko for 24 hours', 'G for 24 hours'],
  [[emote('1'), badge('')], '', null],
])('rewardSummary and trovikRewardSummary leave out what cannot be shown: %#', (rewards, zelvane, trovik) => {
  expect([rewardSummary(rewards, intl), trovikRewardSummary(rewards, intl)]).toEqual([zelvane, trovik]);
});
