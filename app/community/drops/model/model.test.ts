/*
 * Exercises the drops model through its index, from the choice of a featured drop to daily drops,
 * cards, lanes, collection badges, newly earned rewards and button labels. Small builders make
 * groups and campaigns with defaults, so a test spells out just the fields that matter to it.
 * Dates are offsets from the fixed `NOW`, which most window checks also pass in as the current
 * time. Expected values are mostly partial matches, in which extra properties are ignored but
 * arrays must have the same length.
 */
import { createIntl } from 'react-intl';
import { describe, expect, it, vi } from 'vitest';
import { noteServiceTime } from '#app/platform';
import {
  buildCampaignCards,
  buildDailyDropCampaigns,
  buildProgressionTracks,
  chooseDropAction,
  collectCollectionBadges,
  type DropRewardGroup,
  type DropsCampaign,
  daysForGroup,
  detectNewlyEarned,
  dropActionLabel,
  dropsProgressPercentAway,
  earnedCollectionIDsFromInventory,
  getDvdDropCampaignsConfig,
  getExpiryCountdownDays,
  highlightFeatureOptions,
  isPastClaimWindow,
  ownedCollectionIDs,
  PARTNER_BALLS_TRACK_ID,
  panelHeightFor,
  selectFeaturedDrop,
  statusLookup,
} from '.';

const NOW = Date.parse('2030-01-10T12:00:00Z');
const DAY = 86_400_000;
/**
 * Takes an offset in milliseconds; negative ones lie before `NOW`.
 */
const at = (ms: number) => new Date(NOW + ms).toISOString();

/**
 * Real group fields plus shorthands, which `group` turns into criteria and a reward.
 */
interface Shape extends Partial<DropRewardGroup> {
  minutes?: number;
  subs?: number;
  days?: number;
  needsAllDays?: boolean;
  type?: string;
}

/**
 * Defaults to a 30-minute watch group with one badge, named after the group's id. Setting `subs`
 * makes it a sub group without minutes, and `days` above 1 makes a watch group a daily drop.
 * `rest` is spread last, so a `rewards` or `self` given by a test replaces the default.
 */
const group = (
  id: string,
  { minutes = 30, subs, days, needsAllDays, type = 'BADGE', ...rest }: Shape = {},
) => ({
  id,
  progressCriteria: {
    requirementType: subs ? 'SUB' : 'WATCH',
    requirements: subs ? { subs } : { minutesWatched: minutes },
    repeatableConfig: { repeatableTimes: days, shouldCompleteAllRepeatsToEarn: needsAllDays },
  },
  rewards: [{ id: `${id}-reward`, name: id, distributionType: type }],
  ...rest,
});
/**
 * Runs from a day before `NOW` to a day after it.
 */
const campaign = (id: string, rewardGroups: DropRewardGroup[], more = {}): DropsCampaign => ({
  id,
  name: id,
  startAt: at(-DAY),
  endAt: at(DAY),
  rewardGroups,
  ...more,
});
/**
 * `grantCount` is the number of days already granted, so `watched(10, 2)` is 10 minutes into day
 * 3.
 */
const watched = (currentMinutesWatched: number, grantCount = 0) => ({
  status: 'IN_PROGRESS',
  currentMinutesWatched,
  grantCount,
});
const CLAIMABLE = { status: 'CLAIMABLE' };

describe('selectFeaturedDrop', () => {
  const inGame = group('item', { type: 'DIRECT_ENTITLEMENT', self: CLAIMABLE });
  const [long, short] = [group('long', { minutes: 60 }), group('short')];
  const [daily, sub] = [group('daily', { days: 7 }), group('sub', { subs: 1 })];
  // Statuses come from the same campaigns that are displayed, so a test sets both through `self`.
  const feature = (campaigns: DropsCampaign[], options = {}) =>
    selectFeaturedDrop(campaigns, statusLookup(campaigns), options);

  // Each inner list becomes a campaign of its own. The expected winner stands second in the first
  // three rows, so that list order alone can't explain the result. In the fourth, the 5-minute
  // group loses because amounts are compared only within a campaign.
  it.each([
    ['a claimable item over a sub', [[sub], [inGame]], 'item'],
    ['a sub over a daily drop', [[daily], [sub]], 'sub'],
    ['a daily drop over watching', [[short], [daily]], 'daily'],
    ['the shortest group of the first campaign', [[long, short], [group('other', { minutes: 5 })]], 'short'],
    ['nothing that the service grants by itself', [[group('badge', { self: CLAIMABLE })]], undefined],
    ['nothing of a campaign without groups', [[]], undefined],
  ])('features %s', (_title, groups, id) => {
    // A null result has no `rewardGroupID`, which is why the last two rows expect undefined.
    expect(feature(groups.map((list, index) => campaign(`c${index}`, list)))?.rewardGroupID).toBe(id);
  });

  it('skips hidden campaigns, and puts a creator’s own last', () => {
    const hidden = campaign('hidden', [inGame], { hasViewerDismissedHighlight: true });
    const own = campaign('own', [short], { brandName: 'CREATOR_LED_BADGE_CAMPAIGN' });
    // A dismissed campaign can't be featured, but its item still counts: three open rewards less
    // the featured one give 2.
    expect(feature([hidden, own, campaign('open', [long])])).toMatchObject({
      campaignID: 'open',
      moreCount: 2,
    });
  });

  it('features what counts in the watched channel, and what was earned in another one', () => {
    // `group` has no shorthand for channels, so the criteria are extended here to tie a group to
    // one channel.
    const only = (channelId: string, id: string, shape: Shape) => {
      const made = group(id, shape);
      return { ...made, progressCriteria: { ...made.progressCriteria, channels: [{ id: channelId }] } };
    };
    // Both groups ask for 30 minutes, so neither the amount nor the rank separates them; the
    // channel has to.
    const stages = (first: Shape) =>
      campaign('festival', [only('7', 'first', first), only('8', 'second', { self: watched(15) })]);
    const onSecond = (first: Shape) => feature([stages(first)], { channelId: '8' });
    // 15 of 30 minutes leaves 50. If the first group were counted too, its 6 of 30 minutes would
    // come first and give 80.
    expect(onSecond({ self: watched(6) })).toMatchObject({
      rewardGroupID: 'second',
      progressPercentAway: 50,
    });
    // An earned item is featured although it belongs to channel 7 and the viewer is in channel 8.
    expect(onSecond({ type: 'DIRECT_ENTITLEMENT', self: CLAIMABLE })?.rewardGroupID).toBe('first');
    expect(feature([stages({})], { channelId: '9' })).toBeNull();
  });

  it('asks for a lane only when no group can be featured', () => {
    // A track other than the balls track makes this an evolution group, which
    // `highlightFeatureOptions` refuses.
    const lanes = campaign('lanes', [group('lane', { track: 't', lane: 'a', self: watched(0) })]);
    // The sub group has no `self`, so it is refused as not started. With both groups out, only the
    // campaign to pick a lane in is left.
    const all = [lanes, campaign('unstarted', [sub])];
    const options = { ...highlightFeatureOptions(all, true), selectTrackCampaignID: 'lanes' };
    expect(feature(all, options)).toMatchObject({ rewardGroupID: null, needsTrackSelection: true });
  });

  it('features a daily drop by the reward of the day, and something else once that is earned', () => {
    const rewards = ['first', 'second'].map((id) => ({ id, name: id, distributionType: 'BADGE' }));
    // One day is already granted, so the second reward is the one due. `leftMs` is the time until
    // the window ends.
    const featuredAfter = (minutes: number, leftMs = DAY) => {
      const self = { ...watched(minutes, 1), currentWindow: { expiresAt: at(leftMs) } };
      const stamps = group('stamps', { days: 7, rewards, self });
      // The watch campaign ranks below a daily drop, so it shows up only when the daily drop is
      // ruled out.
      const all = [campaign('daily', [stamps]), campaign('watch', [group('short', { self: watched(5) })])];
      return feature(all, highlightFeatureOptions(all, true, NOW))?.rewardName;
    };
    // At 29 of 30 minutes the day is open, at 30 it is used up, and 1 ms after the window has
    // ended the drop counts as open again.
    expect([featuredAfter(29), featuredAfter(30), featuredAfter(30, -1)]).toEqual([
      'second',
      'short',
      'second',
    ]);
  });

  it('takes the progress from the session campaigns', () => {
    // The display campaign has no `self`, so the 50 can only come from the session campaign with
    // the same id.
    const sessionCampaigns = [campaign('c', [group('short', { self: watched(15) })])];
    expect(feature([campaign('c', [short])], { sessionCampaigns })?.progressPercentAway).toBe(50);
  });
});

// A group with 0 minutes hasn't started, so it gives 0 and not 100. One of 3 subs is 33.33,
// floored to 33, which leaves 67.
it.each([
  [{ minutes: 60, self: watched(59) }, 2],
  [{ minutes: 60, self: watched(0) }, 0],
  [{ subs: 3, self: { currentSubs: 1 } }, 67],
])('dropsProgressPercentAway(%j) is %d', (shape, percent) => {
  expect(dropsProgressPercentAway(campaign('c', [group('g', shape)]))).toBe(percent);
});

it('getExpiryCountdownDays counts the last three days, and isPastClaimWindow keeps claims open for a week', () => {
  // The values sit on both sides of each limit: 1 ms over three days, exactly three, 1 ms left,
  // none left, and a text that is no date.
  const ends = [at(3 * DAY + 1), at(3 * DAY), at(1), at(0), 'soon'];
  expect(ends.map((end) => getExpiryCountdownDays(end, NOW))).toEqual([null, 3, 1, null, null]);
  // Exactly seven days after the end a claim is still open, and 1 ms later it isn't. An unreadable
  // date doesn't close it.
  expect([at(-7 * DAY), at(-7 * DAY - 1), 'soon'].map((end) => isPastClaimWindow(end, NOW))).toEqual([
    false,
    true,
    false,
  ]);
});

describe('daily drops', () => {
  it.each([
    [{ self: watched(10, 2) }, 'in-progress', 10],
    [{ self: { ...watched(10, 2), currentWindow: { expiresAt: at(0) } } }, 'in-progress', 0],
    [{ self: watched(30, 2) }, 'earned', 30],
    [{ self: watched(30, 2), needsAllDays: true }, 'locked', 0],
  ])('daysForGroup(%j): day 3 is %s', (shape, state, minutes) => {
    // Two grants of four days put day 3 at index 2. The second row's window ends exactly at `NOW`,
    // which already counts as passed and resets its 10 minutes to 0.
    const days = daysForGroup(group('g', { days: 4, ...shape }), campaign('c', []), NOW);
    expect(days.map((day) => day.claimState)).toEqual(['claimed', 'claimed', state, 'locked']);
    expect(days[2]?.currentMinutes).toBe(minutes);
  });

  it('daysForGroup keeps the minutes until the window ends, also on a phone that is 7 minutes ahead', () => {
    const phoneMs = NOW + 7 * 60_000;
    vi.useFakeTimers({ now: phoneMs });
    // Tells the platform that the service's time was `NOW` when the phone showed 7 minutes more.
    // `Date` headers carry whole seconds, and `NOW` has no fraction to lose.
    noteServiceTime(new Headers({ Date: new Date(NOW).toUTCString() }), phoneMs);
    const self = { ...watched(10), currentWindow: { expiresAt: at(60_000) } };
    const minutesAt = (ms: number) =>
      daysForGroup(group('g', { self }), campaign('c', []), ms)[0]?.currentMinutes;
    // The window ends a minute after `NOW`. By the phone's own clock it would be over at both
    // times, but by the service's time it is open at the first and ends at the second.
    expect([phoneMs, phoneMs + 60_000].map(minutesAt)).toEqual([10, 0]);
  });

  it('buildDailyDropCampaigns gives each campaign one row, and the balls of all campaigns one', () => {
    const daily = (id: string, self: Shape['self'], track?: string) => group(id, { days: 7, self, track });
    // "behind" scores 1,000,025 and "ahead" 3,000,000, so finished days beat minutes. The two
    // balls have no finished day, and 2 minutes beat 1.
    const cards = buildDailyDropCampaigns([
      campaign('a', [daily('behind', watched(25, 1)), daily('ahead', watched(0, 3))]),
      campaign('b', [daily('ball-1', watched(1), PARTNER_BALLS_TRACK_ID)]),
      campaign('c', [daily('ball-2', watched(2), PARTNER_BALLS_TRACK_ID)]),
    ]);
    // Campaign b gets no card: its ball lost and waits on the card of campaign c. The ids are
    // those of the campaigns, as none has a brand name.
    expect(cards).toMatchObject([
      { id: 'a', rows: [{ id: 'ahead' }], queued: [{ name: 'behind' }] },
      { id: 'c', rows: [{ id: 'ball-2' }], queued: [{ name: 'ball-1' }] },
    ]);
  });
});

it('buildCampaignCards: one card per kind, with the earned tier in focus', () => {
  const campaigns = [
    campaign('c', [
      group('long', { minutes: 60, self: watched(50) }),
      group('item', { type: 'DIRECT_ENTITLEMENT', self: CLAIMABLE }),
      group('daily', { days: 7 }),
      group('sub', { subs: 2 }),
    ]),
  ];
  // The daily group must not appear, as an additional tier or card would break the array lengths.
  // The claimable item is in focus even though "long" has 50 of 60 minutes.
  expect(buildCampaignCards(campaigns, { now: NOW })).toMatchObject([
    { kind: 'subs', tiers: [{ claimState: 'locked', required: 2, isCurrent: true }] },
    {
      kind: 'watch',
      tiers: [
        { id: 'item', isClaimable: true, isCurrent: true },
        { id: 'long', isCurrent: false },
      ],
    },
  ]);
  expect(panelHeightFor(campaigns, { subCards: 1, watchCards: 1, nimboCards: 0 })).toBe(435);
});

it('buildProgressionTracks: a lane shows its day, and the form that it evolves from', () => {
  const rewards = [{ id: '80c2625f-b3b0-11f1-b4f9-0a58a9feac02' }];
  // Lane a is on day 3 after two grants, with 10 of 30 minutes. Lane b holds an earned badge that
  // the service grants, and the expected list leaves it out.
  const groups = [
    group('a', { track: 't', lane: 'a', days: 7, self: watched(10, 2), rewards }),
    group('done', { track: 't', lane: 'b', self: CLAIMABLE }),
  ];
  // Lane a is expected to show this owned image, which appears nowhere in the group's own data.
  const owned = new Map([['cinderkit', 'own.png']]);
  // The second argument maps a track to its equipped lane, here t to a.
  const [track] = buildProgressionTracks([campaign('c', groups)], new Map([['t', 'a']]), NOW, owned);
  expect(track?.lanes).toMatchObject([
    {
      isEquipped: true,
      currentDay: 3,
      current: 10,
      selectorImageURL: 'own.png',
      progressPercent: expect.closeTo(33.33),
    },
  ]);
});

describe('the partner collection', () => {
  // The name in the pool is spelled differently from the one expected in the collection, "Duskin".
  const ball = { id: 'ball', name: 'Ball', pool: { id: 'pool', rewards: [{ id: 'g', name: 'DUSKKIN' }] } };
  const partners = [
    campaign('p', [group('Mosskit'), group('Wisp Ball'), group('pool', { rewards: [ball] })]),
  ];
  const evolution = (name: string, lane: string) => group(name, { track: 't', lane });
  // The lane names the form that a badge evolves from. "Third" is listed before its parent
  // "Mosspaw", so the input order can't produce the expected one.
  const sections = [
    campaign('e', [
      evolution('Stray', 'none'),
      evolution('Third', 'Mosspaw'),
      evolution('Mosspaw', 'Mosskit#1'),
    ]),
  ];
  const badges = collectCollectionBadges(partners, sections);

  it('collectCollectionBadges lists each form before its evolutions', () => {
    // "Stray" has no known parent and comes last, and "Wisp Ball" isn't listed at all.
    expect(badges.map(({ name }) => name)).toEqual(['Mosskit', 'Mosspaw', 'Third', 'Duskin', 'Stray']);
  });

  it("ownedCollectionIDs finds badges by title, earnedCollectionIDsFromInventory in a partner's pool", () => {
    // A null entry in the list is skipped, and the title is matched to a lower-case id.
    expect([...ownedCollectionIDs([null, { title: 'Duskin' }], badges)]).toEqual(['duskin']);
    // The same ball counts without a campaign, but not when it comes from one with another id.
    const earned = (node: object) => earnedCollectionIDsFromInventory([node], new Set(['duskin']), null).size;
    expect([earned({ item: ball }), earned({ item: ball, campaign: { id: 'other' } })]).toEqual([1, 0]);
  });

  it('getDvdDropCampaignsConfig ignores the malformed members of its flag', () => {
    // Each member is wrong in its own way: a number among the ids, a text in place of a boolean,
    // and three entries in the last list.
    const value = { campaigns: ['a', 1], enabled: 'true', nightsOutCampaigns: ['a', 'b', 'c'] };
    const config = getDvdDropCampaignsConfig({ getJSON: () => value as never });
    // A list with one bad entry is dropped whole, so "a" doesn't survive. `toEqual` also passes if
    // further members are present but undefined.
    expect(config).toEqual({ campaigns: [], enabled: false, testUsers: [] });
  });
});

it('detectNewlyEarned: reports a reward once, and nothing of the first snapshot', () => {
  // Carried from one step to the next, so the three expectations below depend on their order.
  let snapshot = new Map<string, number>();
  const step = (item: Shape['self'], daily: Shape['self']) => {
    const groups = [group('item', { self: item }), group('daily', { days: 7, self: daily })];
    const result = detectNewlyEarned([campaign('c', groups)], snapshot);
    snapshot = result.snapshot;
    return result.earned.map(({ rewardGroupID }) => rewardGroupID);
  };
  expect(step(null, watched(5, 2))).toEqual([]);
  // The item becomes claimable, and the daily drop reaches 30 of 30 minutes on its third day.
  expect(step(CLAIMABLE, watched(30, 2))).toEqual(['item', 'daily']);
  // Claiming the item and moving on to the next day, with a third grant and 0 minutes, isn't
  // reported again.
  expect(step({ status: 'CLAIMED' }, watched(0, 3))).toEqual([]);
});

// The rows also fix the order of the checks: login comes before a claim, and a claim before the
// sub button. A link to a game account matters only once the reward can be claimed, so the last
// row has no button.
it.each([
  [{ isLoggedIn: false, isClaimable: true }, 'Log in'],
  [{ isClaimable: true, requirementType: 'SUB' }, 'Claim'],
  [{ isClaimable: true, accountLinkURL: 'https://game.test' }, 'Connect'],
  [{ requirementType: 'SUB' }, 'Subscribe'],
  [{ requirementType: 'SUB', canSubscribe: false }, null],
  [{ requirementType: 'SUB', isSubscribed: true }, 'Gift a subscription'],
  [{ requirementType: 'SUB', isSubscribed: true, canGift: false }, null],
  [{ requirementType: 'NIMBO', hasFreeTrial: true }, 'Try Nimbo'],
  [{ requirementType: 'NIMBO', hasFreeTrial: true, hasNimbo: true }, 'Gift Nimbo'],
  [{ accountLinkURL: 'https://game.test' }, null],
])('chooseDropAction(%j) is %s', (facts, label) => {
  const sales = { isSubscribed: false, canSubscribe: true, canGift: true };
  const plain = { isClaimable: false, hasNimbo: false, hasFreeTrial: false, ...sales };
  // `facts` is spread last, so a row overrides the defaults, including the login.
  const action = chooseDropAction({ isLoggedIn: true, requirementType: 'WATCH', ...plain, ...facts });
  // A null action passes through `&&` unchanged and is compared with the null in the table.
  // Without messages, the labels fall back to their default texts.
  expect(action && dropActionLabel(createIntl({ locale: 'en' }), action)).toBe(label);
});
