import { expect, it } from 'vitest';
import { CREATOR_LED_BADGE_CAMPAIGN_BRAND } from '../../drops';
import type { UserItem } from '../boards';
import { getGiftsToUnlock, selectTopSupporterCampaign } from './campaign';
import { filterGifterBadges, selectGifterBadge } from './gifter-badges';

it('selectTopSupporterCampaign takes the first creator campaign whose first reward has an allowed rank', () => {
  const campaign = (id: string, winners: number[], brandName = CREATOR_LED_BADGE_CAMPAIGN_BRAND) => ({
    id,
    brandName,
    startAt: '',
    endAt: '',
    rewardGroups: [
      { id: 'plain' },
      ...winners.map((maxWinners) => ({
        id: 'top',
        leaderboardConfig: { maxWinners, reward: { id: 'badge' } },
      })),
    ],
  });
  const campaigns = [
    campaign('brand', [3], 'Other'),
    campaign('odd', [4, 3]),
    campaign('first', [5]),
    campaign('second', [1]),
  ];
  expect(selectTopSupporterCampaign(campaigns)).toMatchObject({
    campaignId: 'first',
    unlockRank: 5,
    currentSubs: 0,
  });
});

const item = (rank: number, score: number) => ({ rank, score }) as UserItem;
it.each([
  [[item(3, 10)], 10, item(3, 10), 0],
  [[item(3, 10)], 4, item(6, 4), 7],
  [[item(3, 10)], 12, null, 1],
  [[item(1, 10)], 0, null, 1],
  // Whoever is third has no name, and so isn't listed.
  [[item(1, 10), item(4, 5)], 0, null, null],
  [[item(1, 10)], 3, item(7, 3), null],
])('getGiftsToUnlock beats the last winning place: case %#', (supporters, ownScore, myPosition, gifts) => {
  expect(getGiftsToUnlock(supporters, 3, ownScore, myPosition)).toBe(gifts);
});

it('selectGifterBadge compares versions as numbers', () => {
  const gifter = ['10', '5', '25'].map((version) => ({ setID: 'sub-gifter', version }));
  const badges = filterGifterBadges([...gifter, null, { setID: 'zibs', version: '100' }] as never);
  expect([0, 7, 10, 100].map((count) => selectGifterBadge(badges, count)?.version)).toEqual([
    '5',
    '5',
    '10',
    '25',
  ]);
});
