import { act, fireEvent, screen } from '@testing-library/react';
import { createIntl } from 'react-intl';
import { afterEach, expect, it, vi } from 'vitest';
import { accessibility, noop, type SaveOutcome } from '#app/platform';
import { renderWithProviders } from '#test/kit';
import { buildProgressionTracks, type DropRewardGroup, type DropsCampaign } from '../model';
import { DayCountdownInfo, formatDayWindowCountdown } from './day-countdown';
import { DropsPanel, type DropsPanelProps } from './drops-panel';

afterEach(() => void vi.restoreAllMocks());

const NOW = Date.parse('2026-05-01T12:00:00Z');
const inMinutes = (minutes: number) => new Date(NOW + minutes * 60_000).toISOString();

const campaignOf = (...rewardGroups: DropRewardGroup[]): DropsCampaign[] => [
  { id: 'c', brandName: 'Emberfall', startAt: '', endAt: 'soon', rewardGroups },
];
const group = (id: string, requirementType: string, self: DropRewardGroup['self']): DropRewardGroup => ({
  id,
  name: id,
  progressCriteria: { requirementType, requirements: { minutesWatched: 30, subs: 2 } },
  rewards: [{ id: `${id}-reward`, name: id, distributionType: 'DIRECT_ENTITLEMENT' }],
  self,
});

const show = (props: Partial<DropsPanelProps>) =>
  renderWithProviders(
    <DropsPanel
      campaigns={[]}
      loading={false}
      currentCategory={null}
      channelName="Orla"
      now={NOW}
      isSubscribed={false}
      canSubscribe
      canGift
      hasNimbo={false}
      nimboFreeTrialDays={null}
      progressionTracks={[]}
      progressionLoading={false}
      onEquipLane={async () => ({ status: 'done' })}
      onClaim={noop}
      onSubscribe={noop}
      onGift={noop}
      onOpenNimbo={noop}
      onOpenInventory={noop}
      onViewAllCampaigns={noop}
      onOpenCreatorBadgeTerms={noop}
      onOpenCreatorBadgeHelp={noop}
      onClose={noop}
      {...props}
    />,
  );

it('DropsPanel gives each tier its progress and its button', () => {
  const [onClaim, onGift] = [vi.fn(), vi.fn()];
  const campaigns = campaignOf(
    group('cloak', 'WATCH', { status: 'IN_PROGRESS', currentMinutesWatched: 12 }),
    group('boots', 'WATCH', { status: 'CLAIMABLE' }),
    group('hat', 'WATCH', { status: 'CLAIMED' }),
    group('crest', 'SUB', { status: 'IN_PROGRESS', currentSubs: 1 }),
  );
  show({ campaigns, isSubscribed: true, onClaim, onGift });
  for (const text of ['18 minutes left', 'Completed', '1 subscription left']) screen.getByText(text);
  screen.getByTestId('drops-claimed-hat-reward');
  expect(screen.queryByTestId('drops-tier-cloak-action')).toBeNull();
  fireEvent.click(screen.getByTestId('drops-tier-boots-action'));
  fireEvent.click(screen.getByTestId('drops-tier-crest-action'));
  expect(onClaim).toHaveBeenCalledExactlyOnceWith('boots');
  expect(onGift).toHaveBeenCalledOnce();
});

it('DropsPanel offers Claim on a daily row once its in-game item is earned', () => {
  const onClaim = vi.fn();
  const daily = (id: string, self: DropRewardGroup['self']) => {
    const { progressCriteria, ...rest } = group(id, 'WATCH', self);
    const repeating = { ...rest, progressCriteria: { ...progressCriteria, isRepeatable: true } };
    return campaignOf(repeating as DropRewardGroup).map((campaign) => ({ ...campaign, id }));
  };
  const campaigns = [...daily('oar', { status: 'CLAIMABLE' }), ...daily('sail', { status: 'IN_PROGRESS' })];
  show({ campaigns, onClaim });
  screen.getByTestId('daily-drop-sail');
  expect(screen.queryByTestId('daily-drop-sail-action')).toBeNull();
  fireEvent.click(screen.getByTestId('daily-drop-oar-action'));
  expect(onClaim).toHaveBeenCalledExactlyOnceWith('oar');
});

it('DropsPanel keeps at most one learn-more item open', () => {
  show({ campaigns: campaignOf() });
  const openAfter = (key: string) => {
    fireEvent.click(screen.getByTestId(`drops-panel-learn-${key}`));
    return screen.queryAllByTestId(/learn-.*-body/).map((body) => body.dataset.testid?.split('-')[3]);
  };
  expect(['earn', 'redeem', 'redeem'].map(openAfter)).toEqual([['earn'], ['redeem'], []]);
});

it.each<[SaveOutcome<unknown>, string]>([
  [{ status: 'done' }, 'moss selected'],
  [{ status: 'unknown' }, "That option can't be selected right now"],
])('DropsPanel announces a lane selection: %j', async (outcome, spoken) => {
  const announce = vi.spyOn(accessibility(), 'announce');
  const campaigns = campaignOf({
    ...group('moss', 'WATCH', { status: 'IN_PROGRESS' }),
    track: 't',
    lane: 'l',
  });
  show({
    campaigns,
    progressionTracks: buildProgressionTracks(campaigns, new Map(), NOW),
    onEquipLane: async () => outcome,
  });
  fireEvent.click(screen.getByRole('radio', { name: 'moss' }));
  await vi.waitFor(() => expect(announce).toHaveBeenCalledExactlyOnceWith(spoken));
});

it.each([
  [{ goalMet: false, windowExpiresAt: inMinutes(59) }, 'Day ends in 59m'],
  [{ goalMet: false, windowExpiresAt: inMinutes(89) }, 'Day ends in 1h'],
  [{ goalMet: true, nextWindowStartsAt: inMinutes(150) }, 'Day opens in 3h'],
  [{ goalMet: true, windowExpiresAt: inMinutes(5) }, undefined],
  [{ goalMet: false, windowExpiresAt: inMinutes(0) }, undefined],
])('formatDayWindowCountdown of %j', (window, text) => {
  expect(formatDayWindowCountdown(createIntl({ locale: 'en' }), window, NOW)).toBe(text);
});

it('DayCountdownInfo hides its tooltip after 4 s, or at a second press', () => {
  vi.useFakeTimers();
  renderWithProviders(<DayCountdownInfo label="Day ends in 1h" testID="info" />);
  const press = () => fireEvent.click(screen.getByTestId('info'));
  const isShown = () => screen.queryByTestId('info-tooltip') !== null;
  press();
  act(() => vi.advanceTimersByTime(3999));
  expect(isShown()).toBe(true);
  act(() => vi.advanceTimersByTime(1));
  expect(isShown()).toBe(false);
  press();
  press();
  expect(isShown()).toBe(false);
});
