import { renderHook } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { pageExperiments } from '#web/platform';
import { type DropsCampaign, DropsCampaignsContext, useDropsCampaignGroups } from '.';

const rewards = [{ id: 'reward' }];
const campaign = (id: string, requirementType: string, group: object, brandName?: string) =>
  ({ id, brandName, rewardGroups: [{ progressCriteria: { requirementType }, ...group }] }) as DropsCampaign;

const channelCampaigns = [
  campaign('watching', 'WATCH', { rewards, self: { status: 'CLAIMABLE' } }, 'brand'),
  campaign('watched', 'WATCH', { rewards, self: { status: 'CLAIMED' } }),
  campaign('delivered', 'WATCH', { rewards, self: { status: 'FULFILLED' } }),
  campaign('by brand', 'SUB', {}, 'brand'),
  campaign('odd brand', 'SUB', {}, 'constructor'),
  campaign('board', 'SUB', { leaderboardConfig: {} }),
  campaign('nimbo', 'NIMBO', { rewards }),
  campaign('event', 'EVENT_TRIGGERED', { rewards }),
  campaign('empty event', 'EVENT_TRIGGERED', { rewards: [] }),
];

afterEach(() => vi.restoreAllMocks());

it.each([
  [true, '1', [{ id: 'board' }]],
  [false, '1', []],
  [true, undefined, []],
])(
  'useDropsCampaignGroups with the experiment %s in channel %s: top supporter campaigns %j',
  (isOn, channelID, topSupporterCampaigns) => {
    vi.spyOn(pageExperiments, 'getBoolean').mockReturnValue(isOn);
    const { result } = renderHook(useDropsCampaignGroups, {
      wrapper: (props) => (
        <DropsCampaignsContext.Context value={{ loading: false, channelCampaigns, channelID }} {...props} />
      ),
    });
    expect(result.current).toMatchObject({
      subCampaigns: [{ id: 'by brand' }],
      watchCampaigns: [{ id: 'watching' }],
      nimboCampaigns: [{ id: 'nimbo' }],
      eventCampaigns: [{ id: 'event' }],
      topSupporterCampaigns,
    });
  },
);
