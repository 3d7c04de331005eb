/*
 * Counts a viewer's daily visits to a channel, pays channel points on the day that earns the
 * week's reward, and publishes the progress. The control makes sure that the channel has an event
 * before it counts. Visits and events are kept per world, and the resolver reads the same records,
 * so its next answer includes the visit.
 */
import { weeklyRewardsProgress } from '#app/pubsub/topics';
import type { Domain, ServiceContext } from '../../part';
import { requireChannel, requireUser, type WorldUser } from '../../world';
import { earnPoints } from '../channel-points';
import { DAYS_REQUIRED, eventOf, startEvent, TIERS, visitsOf, weeklyRewardsOf } from './state';

/**
 * In the order of the tiers: the first colour is for tier 1.
 */
const BADGE_COLORS = ['#c9834b', '#9fb0c3', '#f5b93c', '#59d8ff'];

/** Counts a day's visit, and pays the week's reward on the day that earns it. */
function countVisit(service: ServiceContext, viewer: WorldUser, channel: WorldUser): void {
  const visits = visitsOf(service.world, viewer, channel);
  // Stops at 7, the days of a week.
  visits.days = Math.min(7, visits.days + 1);
  // One earlier week selects the second tier, 500 points. Beyond the last tier this is undefined,
  // and nothing is paid.
  const reward = TIERS[visits.earlierWeeks];
  // Equality, not "at least", keeps the fifth and later days from paying again. A new viewer
  // stands at day 1, so the third counted visit reaches day 4 and pays.
  if (visits.days === DAYS_REQUIRED && reward)
    earnPoints(service, { viewer, channel }, reward.channelPoints, 'WEEKLY_REWARDS');
  service.publish(weeklyRewardsProgress(viewer.id, channel.id), {
    type: 'weekly-rewards',
    daysVisitedThisWeek: visits.days,
    accumulatedWeeks: weeklyRewardsOf(service.world, viewer, channel)?.accumulatedWeeks,
    notificationType: 'VISIT',
  });
}

export const weeklyRewards: Domain = {
  title: 'Weekly rewards',
  // Not orla: the event's introduction would head the callout queue of most things to try.
  seed: (world) => startEvent(world, requireChannel(world, 'pax')),
  resolvers: {
    ChannelSelfEdge: {
      weeklyVisitRewards: ({ user }, _args, { world, viewer }) =>
        viewer && weeklyRewardsOf(world, viewer, user),
    },
  },
  controls: {
    'weekly-visit': {
      about: "Counts another day's visit. A channel without a weekly rewards event starts one.",
      example: { channel: 'pax', viewer: 'me' },
      run({ channel: login = 'pax', viewer = 'me' }, service) {
        const channel = requireChannel(service.world, login);
        // Without an event the visit would still count and pay, but the message would have no
        // accumulated weeks.
        if (!eventOf(service.world, channel)) startEvent(service.world, channel);
        countVisit(service, requireUser(service.world, viewer), channel);
      },
    },
  },
  beforePlay: {
    'weekly-rewards'({ viewer, channel }, { world }) {
      // One day short of the four required, so the next counted visit earns the reward.
      visitsOf(world, viewer, channel).days = 3;
    },
  },
  thingsToTry: [
    {
      title: 'Earn a weekly reward',
      hint: 'Today is the fourth day, which earns it. The points tray shows the week.',
      channel: 'pax',
      before: [
        ['weekly-visit', { channel: 'pax' }],
        ['weekly-visit', { channel: 'pax' }],
      ],
      steps: [['weekly-visit', { channel: 'pax' }]],
    },
  ],
  pictures: {
    'weekly-badge'(tier) {
      // The tier arrives as part of a picture's name: "1" picks the first colour. Text that isn't
      // a number, or a tier out of range, finds no colour and gives null.
      const color = BADGE_COLORS[Number(tier) - 1];
      if (!color) return null;
      const body = `<path d="M9 .5l7.5 4.2v8.6L9 17.5l-7.5-4.2V4.7Z" fill="${color}"/><path d="m9 4 1.4 3.3 3.4.3-2.6 2.3.8 3.4L9 11.5l-3 1.8.8-3.4-2.6-2.3 3.4-.3Z" fill="#fff"/>`;
      return { width: 18, height: 18, body };
    },
  },
};
