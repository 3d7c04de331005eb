// @vitest-environment node
import { describe, expect, it } from 'vitest';
import { noteServiceTime } from '#app/platform';
import { createTestFlags } from '../../../test/kit/platform';
import type { RequestToJoinMessage, UserModerationAction } from '../topics';
import {
  boostMilestoneCrossed,
  type CurrentUserStrikeStatus,
  calculateUserWinnings,
  challengeMilestoneCrossed,
  channelPollFromViewablePoll,
  classifyGiftBannerOffer,
  creatorGoalFromActiveGoal,
  foldCurrentUserModAction,
  getActiveCampaign,
  getPredictionProgress,
  getPromtideCampaignState,
  getRemainingSubmissionTime,
  isActivationAllowedInCountry,
  isLastCall,
  isNewerPrediction,
  isViewerBanned,
  isViewerTimedOut,
  lofterExperimentEnabled,
  lofterOpportunityToEvent,
  outcomePercentage,
  raidKey,
  reconcileQueueInfoFromMessage,
  shouldDisplayGoalHighlightBanner,
  shouldReplaceDisplayedPoll,
  shouldShowResolvedHighlight,
  type ViewerQueueInfo,
  viewerTimeoutExpiresAtMs,
  viewerTimeoutSecondsRemaining,
  winnerFirstOutcomes,
} from '.';

const NOW = Date.parse('2026-01-01T12:00:00Z');
const HOUR = 3_600_000;
const at = (ms: number) => new Date(ms).toISOString();

describe('polls', () => {
  it.each([
    ['A', 'ACTIVE', 'B', 'ACTIVE', false],
    ['A', 'COMPLETED', 'B', 'ACTIVE', true],
    ['A', 'COMPLETED', 'A', 'ACTIVE', false],
    ['A', 'ACTIVE', 'A', 'TERMINATED', true],
  ])('shouldReplaceDisplayedPoll: %s (%s) by %s (%s): %s', (displayed, was, incoming, is, expected) => {
    const replaces = shouldReplaceDisplayedPoll(
      { pollID: displayed, status: was },
      { pollID: incoming, status: is },
    );
    expect(replaces).toBe(expected);
  });

  it('channelPollFromViewablePoll counts votes wherever a query or a message has them', () => {
    const poll = channelPollFromViewablePoll({
      id: 'p',
      status: 'ACTIVE',
      choices: [{ id: 'a', votes: { total: 7 } }, null, { id: 'b', totalVoters: 3 }, { id: 'c' }],
    });
    expect(poll?.choices.map(({ totalVotes }) => totalVotes)).toEqual([7, 3, 0]);
    expect(channelPollFromViewablePoll({ id: 'p', status: 'ARCHIVED' })).toBeNull();
  });
});

describe('predictions', () => {
  it.each([
    [0, 400, 1000, 0],
    [100, 1000, 1000, 100],
    [1, 1000, 1001, 2],
    [100, 400, 1000, 250],
    [100, 0, 1000, 100],
  ])('calculateUserWinnings: a stake of %i on %i of %i wins %i', (stake, outcome, pool, won) => {
    expect(calculateUserWinnings(stake, outcome, pool)).toBe(won);
  });

  it('know how long they are open and how long their result is shown', () => {
    const open = { createdAt: at(NOW - 58_000), predictionWindowSeconds: 60 };
    expect(getRemainingSubmissionTime(open, NOW)).toBe(2);
    expect(getPredictionProgress('LOCKED', open, NOW)).toBeNull();
    const ended = (secondsAgo: number) => ({ endedAt: at(NOW - secondsAgo * 1000) });
    expect(getPredictionProgress('RESOLVED', ended(119), NOW)).toEqual({
      durationSeconds: 120,
      remainingSeconds: 1,
    });
    expect(getPredictionProgress('RESOLVED', {}, NOW)?.remainingSeconds).toBe(120);
    expect([299, 300].map((seconds) => shouldShowResolvedHighlight(ended(seconds), NOW))).toEqual([
      true,
      false,
    ]);
  });

  it('winnerFirstOutcomes puts the winner first, and outcomePercentage shares the pool', () => {
    const outcomes = ['a', 'b', 'c'].map((id) => ({ id, totalPoints: 0 }));
    expect(winnerFirstOutcomes({ outcomes, winningOutcomeID: 'b' }).map(({ id }) => id)).toEqual([
      'b',
      'a',
      'c',
    ]);
    expect(winnerFirstOutcomes({ outcomes, winningOutcomeID: 'x' })).toBe(outcomes);
    expect(outcomePercentage({ totalPoints: 0 }, outcomes)).toBe(0);
  });

  it('isNewerPrediction detects out-of-order messages', () => {
    const state = (status: string, totalPoints: number, change = {}) => ({
      predictionID: 'p',
      status,
      createdAt: at(NOW),
      outcomes: [{ id: 'a', title: '', color: '', totalUsers: 0, totalPoints }],
      ...change,
    });
    const now = state('LOCKED', 50);
    expect(isNewerPrediction(now, null)).toBe(true);
    expect(isNewerPrediction(state('ACTIVE', 60), now)).toBe(false);
    expect(isNewerPrediction(state('LOCKED', 40), now)).toBe(false);
    expect(isNewerPrediction(state('RESOLVED', 50), now)).toBe(true);
    expect(isNewerPrediction(state('ACTIVE', 0, { predictionID: 'q', createdAt: at(NOW + 1) }), now)).toBe(
      true,
    );
    expect(isNewerPrediction(state('ACTIVE', 0, { predictionID: 'q', createdAt: at(NOW - 1) }), now)).toBe(
      false,
    );
  });
});

describe('goals', () => {
  it('boostMilestoneCrossed and challengeMilestoneCrossed report the highest milestone crossed', () => {
    expect([boostMilestoneCrossed(0.3, 0.8), boostMilestoneCrossed(0.6, 1)]).toEqual([
      '75_percent',
      '100_percent',
    ]);
    const started = (progress: number) => ({ status: 'STARTED', progress });
    expect(challengeMilestoneCrossed(started(0.94), 'STARTED', 0.96)).toBe('95_percent');
    expect(challengeMilestoneCrossed({ status: 'UNSTARTED', progress: 0 }, 'STARTED', 0)).toBe('started');
    expect(challengeMilestoneCrossed(null, 'STARTED', 0.5)).toBeNull();
  });

  it.each([
    ['goal_updated', 'FOLLOWERS', {}, undefined, false],
    ['goal_updated', 'FOLLOWERS', {}, 50, true],
    ['goal_updated', 'FOLLOWERS', {}, 100, false],
    ['goal_updated', 'NEW_SUBS', {}, undefined, true],
    ['goal_created', 'UNKNOWN', undefined, undefined, false],
    ['goal_achieved', 'FOLLOWERS', undefined, undefined, true],
  ])(
    'shouldDisplayGoalHighlightBanner for %s of %s',
    (eventType, contributionType, contributor, partialGoalReached, expected) => {
      const facts = { eventType, contributionType, contributor, partialGoalReached };
      expect(shouldDisplayGoalHighlightBanner(facts)).toBe(expected);
    },
  );

  it('creatorGoalFromActiveGoal returns a goal only while it runs', () => {
    const goal = { id: 'g', contributionType: 'SUBS', state: 'ACTIVE' };
    expect(creatorGoalFromActiveGoal(goal)).toMatchObject({ goalID: 'g', eventType: 'goal_created' });
    expect(creatorGoalFromActiveGoal({ ...goal, state: 'FINISHED' })).toBeNull();
  });
});

describe('the strikes of the viewer', () => {
  const action = (name: UserModerationAction['action'], change = {}): UserModerationAction => ({
    type: 'user_moderation_action',
    action: name,
    targetID: '42',
    channelID: '900',
    expiresInMs: null,
    reason: null,
    chatRulesCited: null,
    strikeID: null,
    ...change,
  });
  const fold = (answer: CurrentUserStrikeStatus | null, next: UserModerationAction) =>
    foldCurrentUserModAction(answer, next, '900', NOW) as CurrentUserStrikeStatus;
  const strikesOf = (answer: CurrentUserStrikeStatus) => answer.channel?.self?.chatModeratorStrikeStatus;

  it('foldCurrentUserModAction follows what moderators do', () => {
    const banned = fold(null, action('ban', { reason: '' }));
    expect(banned.channel).toMatchObject({ id: '900', self: { chatModeratorStrikeStatus: { id: '900' } } });
    expect(strikesOf(banned)?.banDetails).toMatchObject({ id: '900', createdAt: at(NOW), reason: null });
    const both = fold(banned, action('timeout', { expiresInMs: 1500, reason: '' }));
    expect(strikesOf(both)?.timeoutDetails).toMatchObject({ expiresInMs: 1500, reason: '' });
    expect(viewerTimeoutSecondsRemaining(both)).toBe(2);
    const free = fold(both, action('untimeout'));
    expect([isViewerTimedOut(free), isViewerBanned(free)]).toEqual([false, true]);
    expect(isViewerBanned(fold(both, action('unban')))).toBe(false);
    expect(strikesOf(fold(null, action('warn')))?.warningDetails?.id).toBeNull();
  });

  it.each([
    [at(NOW + 1500), NOW + 1500, 2],
    [at(NOW - 1500), NOW - 1500, 0],
    ['soon', null, 0],
    [null, null, 0],
  ])('viewerTimeoutSecondsRemaining with the expiry %s alone', (expiresAt, expiresAtMs, seconds) => {
    const answer = fold(null, action('timeout'));
    Object.assign(strikesOf(answer)?.timeoutDetails ?? {}, { expiresAt });
    expect(viewerTimeoutExpiresAtMs(answer)).toBe(expiresAtMs);
    expect(viewerTimeoutSecondsRemaining(answer, NOW)).toBe(seconds);
    expect(isViewerTimedOut(answer)).toBe(false);
  });

  it('foldCurrentUserModAction returns the same object for unrelated actions', () => {
    const answer = fold(null, action('ban'));
    expect(fold(answer, action('ban', { channelID: '901' }))).toBe(answer);
    expect(fold(answer, action('mod' as never))).toBe(answer);
    expect(foldCurrentUserModAction(answer, action('unban'), '')).toBe(answer);
  });
});

describe('the request-to-join queue', () => {
  const queue: ViewerQueueInfo = {
    id: 'q',
    size: 2,
    status: 'OPEN',
    maximumSize: null,
    isSubsEnabled: false,
    isFollowersEnabled: false,
    isAudioOnlyEnabled: false,
    minSubscriptionLength: 0,
    minFollowingLength: 0,
    self: { isViewerInQueue: false },
  };
  const viewers = (size: number, viewersAdded: string[] = [], viewersRemoved: string[] = []) =>
    ({
      type: 'request-to-join-viewer-update',
      channelID: '900',
      status: 'OPEN',
      isFollowersEnabled: false,
      isSubsEnabled: true,
      isAudioOnlyEnabled: false,
      minSubscriptionLength: 0,
      minFollowingLength: 0,
      size,
      viewersAdded,
      viewersRemoved,
    }) satisfies RequestToJoinMessage;
  const isIn = (info: ViewerQueueInfo | null) => info?.self?.isViewerInQueue;

  it('reconcileQueueInfoFromMessage updates the queue’s size, and whether the viewer is in it', () => {
    const joined = reconcileQueueInfoFromMessage(queue, viewers(3, ['42'], ['42']), '42');
    expect(joined).toMatchObject({ size: 3, maximumSize: 1000, isSubsEnabled: true });
    expect(isIn(joined)).toBe(true);
    expect(isIn(reconcileQueueInfoFromMessage(joined, viewers(2, [], ['7']), '42'))).toBe(true);
    expect(isIn(reconcileQueueInfoFromMessage(joined, viewers(2, [], ['42']), '42'))).toBe(false);
    expect(isIn(reconcileQueueInfoFromMessage(joined, viewers(0), '42'))).toBe(false);
    const cleared = reconcileQueueInfoFromMessage(joined, { type: 'request-to-join-queue-cleared' }, '42');
    expect(cleared).toMatchObject({ size: 0, status: 'OPEN' });
    expect(reconcileQueueInfoFromMessage(null, viewers(1), '42')).toBeNull();
  });
});

describe('campaigns', () => {
  it('isLastCall is true in the final 48 hours', () => {
    const calls = [at(NOW + 48 * HOUR), at(NOW + 48 * HOUR + 1), at(NOW - 1), '', null];
    expect(calls.map((end) => isLastCall(end, NOW))).toEqual([true, false, false, false, false]);
  });

  it('need a known sponsor and a date, and some promotions the viewer’s country', () => {
    const state = (sponsor: string, date: string) =>
      getPromtideCampaignState(
        createTestFlags({ 'Promtide-2026-Sponsor-Banner': sponsor, 'Promtide-2026-Dates': date }),
        NOW,
      );
    expect(state('sponsor1', '')).toBeNull();
    expect(state('somebody', at(NOW + 1))).toBeNull();
    expect(state('sponsor1', at(NOW + 1))).toMatchObject({ highlightType: 'sub_discount', isActive: true });
    expect(state('sponsor3', 'soon')).toMatchObject({ highlightType: 'gift_matching', isActive: false });
    const streak = ['TARGETED_PROMOTION_WATCH_STREAK_5D'];
    expect(isActivationAllowedInCountry(streak, 'us')).toBe(true);
    expect(isActivationAllowedInCountry(streak, null)).toBe(false);
    expect(isActivationAllowedInCountry(['OTHER'], null)).toBe(true);
  });

  it('classifyGiftBannerOffer returns the first gift offer with a discount for everybody', () => {
    const entry = (id: string, value: string, discountPercent: number) => ({
      offer: {
        id,
        promotion: { id: 'p', promoDisplay: { discountPercent }, eligibilityFilters: [{ value }] },
      },
    });
    const entries = [null, {}, entry('a', 'LAPSED_SPENDER', 30), entry('b', 'EXPIRING_GIFT', 20)];
    expect(classifyGiftBannerOffer(entries, { allowTargetedGift: false })?.offerId).toBe('b');
    expect(classifyGiftBannerOffer(entries, { allowTargetedGift: true })?.offerId).toBe('a');
  });

  it('getActiveCampaign returns a campaign between its dates', () => {
    const dates = { startDate: at(NOW), endDate: at(NOW + HOUR), discountPercent: 20 };
    const flags = createTestFlags({ expiring_gift_promotion_dates: dates });
    expect(getActiveCampaign(flags, false, NOW)).toMatchObject({
      campaignType: 'expiring_gift',
      discountPercent: 20,
    });
    expect(getActiveCampaign(flags, false, NOW - 1)).toBeNull();
    expect(getActiveCampaign(flags, true, NOW - 1)).not.toBeNull();
    expect(getActiveCampaign(flags, true, NOW + HOUR)).toBeNull();
  });
});

it('Lofter needs a listed channel and an opportunity with time left; event keys accept an empty id', () => {
  const flags = (lofteers: unknown) => createTestFlags({ launch_pad_ready: true, lofteers });
  expect([['900'], { 900: true }].map((list) => lofterExperimentEnabled('900', flags(list)))).toEqual([
    true,
    false,
  ]);
  expect(lofterOpportunityToEvent({ id: 'o', remainingSeconds: 0 })).toBeNull();
  expect(lofterOpportunityToEvent({ id: 'o', remainingSeconds: 5, expiresAt: 'soon' })?.expiresAt).toBe(0);
  expect(raidKey('')).toBe('raid-');
});

it('a prediction is open for as long as the service takes stakes, also on a phone that is five minutes ahead', () => {
  const phoneMs = Date.now();
  const serviceMs = phoneMs - 5 * 60_000;
  noteServiceTime(new Headers({ Date: at(serviceMs) }), phoneMs);
  const prediction = { createdAt: at(serviceMs), predictionWindowSeconds: 120 };
  expect(getRemainingSubmissionTime(prediction, phoneMs + 20_000)).toBe(100);
  expect(shouldShowResolvedHighlight({ endedAt: at(serviceMs) }, phoneMs + 20_000)).toBe(true);
});
