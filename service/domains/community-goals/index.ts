/*
 * Connects community goals to the service: GraphQL fields and a mutation, a developer control,
 * example events, pictures and a demo. Reads and writes go through the same goal objects per
 * world, so a change by the control shows up in the next query. A contribution is checked and
 * published by contribute, while the control changes the goal directly and publishes it itself.
 * The tallies per viewer last for one stream and are cleared when the channel goes live.
 */
import type { Domain } from '../../part';
import { requireChannel } from '../../world';
import { contribute, publishGoal } from './actions';
import { type Goal, goalsOf, keepExampleGoal, seedGoals } from './state';

/**
 * Drawings for a canvas of 28 by 28 units, without the svg element around them. The keys match the
 * file names in the goals' image addresses.
 */
const PICTURES = new Map([
  [
    'moon',
    '<path d="M14 2a12 12 0 1 0 12 15A9.5 9.5 0 0 1 14 2Z" fill="#ffd23f"/><path d="m22 3 1 3 3 1-3 1-1 3-1-3-3-1 3-1Z" fill="#ffb01f"/>',
  ],
  [
    'tree',
    '<path d="M12 17h4v10h-4Z" fill="#b9814a"/><circle cx="14" cy="11" r="10" fill="#7fd66b"/><g fill="#e5304b"><circle cx="10" cy="9" r="2"/><circle cx="18" cy="8" r="2"/><circle cx="15" cy="15" r="2"/></g>',
  ],
]);

export const communityGoals: Domain = {
  title: 'Community goals',
  seed: (world) => seedGoals(world, requireChannel(world, 'orla')),
  beforePlay: {
    'challenge-announced': ({ channel }, { world }) => keepExampleGoal(world, channel, 'UNSTARTED', 0),
    'challenge-start': ({ channel }, { world }) => keepExampleGoal(world, channel, 'STARTED', 0),
    'challenge-progress': ({ channel }, { world }) => keepExampleGoal(world, channel, 'STARTED', 30_000),
    'challenge-end': ({ channel }, { world }) => keepExampleGoal(world, channel, 'ENDED', 50_000),
  },
  resolvers: {
    CommunityPointsCommunityGoal: {
      // The amount is checked too, because the control can fill a goal and leave its status at
      // STARTED.
      isInStock: (goal: Goal) => goal.status === 'STARTED' && goal.pointsContributed < goal.amountNeeded,
    },
    CommunityPointsChannelSettings: {
      goals: ({ channel }, _args, { world }) => goalsOf(world, channel),
    },
    CommunityPointsProperties: {
      goalContributions: ({ channel }, _args, { world, viewer }) =>
        goalsOf(world, channel).map((goal) => ({
          goal,
          userPointsContributedThisStream: goal.tallies.get(viewer?.id ?? '') ?? 0,
        })),
    },
    Mutation: {
      contributeCommunityPointsCommunityGoal(_source, { input }, { service, world, viewer }) {
        const channel = world.users.get(input.channelID);
        // A signed-out viewer and an unknown channel both get FORBIDDEN, before any goal is looked
        // up.
        const code = viewer && channel ? contribute(service, { viewer, channel }, input) : 'FORBIDDEN';
        // A successful contribution has no code, so error stays undefined.
        return { error: code && { code } };
      },
    },
  },
  controls: {
    'community-goal': {
      about:
        "Changes a channel's goal, counted from 0: points, status (STARTED or ENDED), title, description, " +
        'smallContribution.',
      example: { channel: 'orla', index: 0, points: 49_500, status: 'STARTED' },
      // Whatever is left in fields is copied onto the goal under its own name, so those keys must
      // be spelled as in Goal. Only points is renamed, to pointsContributed.
      run({ channel: login = 'orla', index = 0, points, ...fields }, service) {
        const channel = requireChannel(service.world, login);
        const goal = goalsOf(service.world, channel)[Number(index)];
        if (!goal) throw new Error('There is no such goal');
        // Without a whole number here the goal keeps its points, so the status or title can be
        // changed alone.
        if (Number.isInteger(points)) goal.pointsContributed = Number(points);
        const changes: Partial<Goal> = fields;
        Object.assign(goal, changes);
        publishGoal(service, channel, 'community-goal-updated', goal);
      },
    },
  },
  pictures: {
    goal(name) {
      const body = PICTURES.get(name);
      return body ? { width: 28, height: 28, body } : null;
    },
  },
  createPart({ world }) {
    world.onStreamChange((channel, change) => {
      // The limit per viewer applies to one stream, so a new stream starts the tallies from
      // nothing; the goal's own total carries on.
      if (change === 'up') for (const goal of goalsOf(world, channel)) goal.tallies.clear();
    });
    return {};
  },
  thingsToTry: [
    {
      title: 'Complete a community goal',
      hint: 'Open the points tray and give “Max” to the midnight stream.',
      channel: 'orla',
      before: [['community-goal', { channel: 'orla', points: 49_500, status: 'STARTED' }]],
    },
  ],
};
