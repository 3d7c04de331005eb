/*
 * Tests the gift box callout together with the service that queues it, on fake timers. `earn`
 * renders the drops context without rewards and then with them, takes the entry that the service
 * queued, and renders the callout for it. The returned `show` renders again with other earned or
 * claimed rewards. Each render of `Service` sets `queue` anew, so assertions read it after the
 * render.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import {
  type CalloutEntry,
  CalloutRuntimeContext,
  closeCallout,
  currentCallout,
  useCalloutQueue,
} from '#app/callouts';
import { noop } from '#app/platform';
import { renderWithProviders } from '#test/kit';
import { DropsHighlightContext, NO_DROPS } from '../context';
import { useDropEarnedCalloutService } from '../earned-service';
import type { DropReward, DropsCampaign } from '../model';
import { DropEarnedCallout } from './callout';

beforeEach(() => void vi.useFakeTimers());

const IN_GAME = { distributionType: 'DIRECT_ENTITLEMENT' };
/**
 * The id doubles as the reward's name, the start of the campaign's id and the id of the earned
 * reward, which is why keys such as `drop-earned-Crest` can be foretold.
 */
const group = (id: string, requirementType: string, subs: number, reward: Partial<DropReward>) => ({
  id,
  progressCriteria: { requirementType, requirements: { subs } },
  rewards: [{ id: `${id}-reward`, name: id, ...reward }],
  self: { status: 'CLAIMABLE', dropInstanceID: `${id}-1` },
});
/**
 * Each entry takes another path: Cloak can be claimed, Boots needs an account link first, Crest is
 * a badge for one sub, and Crown asks for 5 subs, which makes it a gift.
 */
const GROUPS = {
  Cloak: group('Cloak', 'WATCH', 0, IN_GAME),
  Boots: group('Boots', 'WATCH', 0, {
    ...IN_GAME,
    isAccountConnected: false,
    accountLinkURL: 'https://game.test',
  }),
  Crest: group('Crest', 'SUB', 1, { distributionType: 'BADGE' }),
  Crown: group('Crown', 'SUB', 5, { distributionType: 'POOL' }),
};
type Name = keyof typeof GROUPS;
const campaignsWith = (claimed: readonly string[]) =>
  Object.values(GROUPS).map((group): DropsCampaign => {
    // A claimed group is a copy, so the shared `GROUPS` stay `CLAIMABLE` for the other tests.
    const self = claimed.includes(group.id) ? { ...group.self, status: 'CLAIMED' } : group.self;
    return { id: `${group.id} campaign`, startAt: '', endAt: '', rewardGroups: [{ ...group, self }] };
  });

let queue: ReturnType<typeof useCalloutQueue>;

function Service() {
  queue = useCalloutQueue('orla');
  useDropEarnedCalloutService();
  return null;
}

function earn(...names: Name[]) {
  const claimReward = vi.fn();
  // `turn` is the callout's key, so another number mounts it afresh while `entry.runtime` stays
  // the same.
  function show(earned: Name[], entry?: CalloutEntry | null, turn = 0, claimed: Name[] = []) {
    const newlyEarnedRewards = earned.flatMap((id) =>
      GROUPS[id].rewards.map((reward) => ({ id, campaignID: `${id} campaign`, rewardGroupID: id, reward })),
    );
    view.rerender(
      <DropsHighlightContext
        value={{ ...NO_DROPS, campaigns: campaignsWith(claimed), newlyEarnedRewards, claimReward }}
      >
        <Service />
        {entry?.event.type === 'drop-earned' && (
          <CalloutRuntimeContext value={entry.runtime}>
            <DropEarnedCallout key={turn} event={entry.event} onClose={noop} onTimeout={noop} />
          </CalloutRuntimeContext>
        )}
      </DropsHighlightContext>,
    );
  }
  // `show` closes over `view`, so it can run only after this line.
  const view = renderWithProviders(<div />);
  show([]);
  show(names);
  const entry = shownEntry();
  show(names, entry);
  return { claimReward, entry, show };
}
/**
 * The cast assumes that a callout is queued, so use it only where one is expected.
 */
const shownEntry = () => currentCallout(queue) as CalloutEntry;
const tap = () => fireEvent.click(screen.getByLabelText('Open Drop reward'));
/**
 * The timers set React state, so time moves inside `act`.
 */
const wait = (ms: number) => act(() => vi.advanceTimersByTime(ms));

// In the last row the subscription comes first, yet the title for both types wins over the first
// reward's criteria.
it.each<[Name[], string]>([
  [['Cloak'], 'Watching earned you a Drop!'],
  [['Crest'], 'Subscribing earned you a Drop!'],
  [['Crown'], 'Your gift earned you a reward!'],
  [['Crest', 'Cloak'], "You've earned rewards for subscribing and watching!"],
])('DropEarnedCallout titles %j', (names, title) => {
  earn(...names);
  screen.getByText(title);
});

it('DropEarnedCallout reveals after 1100 ms and claims what is linked once, through two taps and a remount', () => {
  const names: Name[] = ['Cloak', 'Boots', 'Crown'];
  const { claimReward, entry, show } = earn(...names);
  tap();
  wait(600);
  // The remount at 600 ms finds the opening in the runtime, so the next tap changes nothing: 600 +
  // 499 is 1 ms short of the reveal.
  show(names, entry, 1);
  tap();
  wait(499);
  expect(screen.queryByText('Mystery Badge')).toBeNull();
  wait(1);
  screen.getByText('Mystery Badge');
  screen.getByText('Connect your account');
  show(names, entry, 2);
  wait(2000);
  // Boots waits for its account link and Crown is a pool, which leaves Cloak as the one claim.
  expect(claimReward.mock.calls).toEqual([[[{ rewardGroupID: 'Cloak', dropInstanceID: 'Cloak-1' }]]]);
});

it('DropEarnedCallout has no box when every reward needs an account link', () => {
  earn('Boots');
  screen.getByText('Connect your account');
  expect(screen.queryByLabelText('Open Drop reward')).toBeNull();
});

it('useDropEarnedCalloutService replaces the last announcement, and carries over its unopened rewards', () => {
  const { entry, show } = earn('Cloak');
  const keys = () => queue.callouts.map(({ key }) => key);
  tap();
  wait(1100);
  expect(shownEntry()).toBe(entry);
  // Cloak was opened and so counts as seen, which leaves Crest alone in the new announcement.
  // Crest is never opened, so Crown joins it in the next.
  show(['Cloak', 'Crest']);
  expect(keys()).toEqual(['drop-earned-Crest']);
  show(['Cloak', 'Crest', 'Crown']);
  expect(keys()).toEqual(['drop-earned-Crest+Crown']);
});

it.each<[string, Name[], boolean, string[]]>([
  ['takes back the box of an item that was claimed elsewhere', ['Cloak'], false, []],
  ['leaves that of a badge, which the service grants', ['Cloak', 'Crest'], false, ['drop-earned-Crest']],
  ['leaves a box that was opened', ['Cloak'], true, ['drop-earned-Cloak']],
])('useDropEarnedCalloutService %s', (_what, names, isOpened, expected) => {
  const { entry, show } = earn(...names);
  if (isOpened) tap();
  wait(1100);
  show(names, entry, 0, names);
  expect(queue.callouts.map(({ key }) => key)).toEqual(expected);
  // The next answer may be older than the claim.
  show(names, entry);
  expect(queue.callouts.map(({ key }) => key)).toEqual(expected);
});

it('useDropEarnedCalloutService lets no box return that has run out, once a part of it is claimed', () => {
  const names: Name[] = ['Cloak', 'Crest'];
  const { entry, show } = earn(...names);
  // The entry is closed without the callout's own dismissal, so neither reward is marked as seen
  // by it.
  act(() => void closeCallout(entry));
  show(names, null, 0, ['Cloak']);
  expect(queue.callouts).toEqual([]);
  // A further reward brings back the unclaimed Crest, while the claimed Cloak stays out.
  show([...names, 'Crown'], null, 0, ['Cloak']);
  expect(queue.callouts.map(({ key }) => key)).toEqual(['drop-earned-Crest+Crown']);
});
