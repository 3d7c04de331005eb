import type { Domain } from '../../part';
import { perWorld, requireChannel, type World, type WorldUser } from '../../world';

/** Who may clip a channel. A number is the minutes that one must have followed. */
type ClipRule = 'everybody' | 'subscribers' | number;

const FOLLOWERS_ONLY = 'lumi';

/** The rules by the channel's login. */
const rulesOf = perWorld(
  () =>
    new Map<string, ClipRule>([
      [FOLLOWERS_ONLY, 0],
      ['quill_club', 'subscribers'],
    ]),
);

function refusalOf(world: World, channel: WorldUser, viewer: WorldUser, rule: ClipRule): string | null {
  if ((channel.roles as { isParticipatingDJ?: boolean }).isParticipatingDJ) return 'PARTICIPATING_DJ';
  if (rule === 'everybody' || viewer === channel) return null;
  if (rule === 'subscribers') {
    return world.subscriptions.get(viewer.id)?.has(channel.id) ? null : 'CAN_CREATE_CLIP_NOT_SUBSCRIBED';
  }
  const follow = world.follows.get(viewer.id)?.get(channel.id);
  if (!follow) return 'USER_NOT_FOLLOWING';
  const minutes = (world.now() - Date.parse(follow.followedAt)) / 60_000;
  return minutes < rule ? 'FOLLOWING_LENGTH_REQUIREMENT_NOT_MET' : null;
}

/** Whether the viewer may clip the channel, and if not, why. */
export function clipPermissionOf(world: World, channel: WorldUser | undefined, viewer: WorldUser | null) {
  if (!viewer) return { isAllowed: false, errorCode: 'NOT_AUTHENTICATED' };
  if (!channel) return { isAllowed: false, errorCode: 'NOT_FOUND' };
  const rule = rulesOf(world).get(channel.login) ?? 'everybody';
  const errorCode = refusalOf(world, channel, viewer, rule);
  return {
    isAllowed: errorCode === null,
    errorCode,
    requiredFollowingLengthMinutes: typeof rule === 'number' ? rule : null,
  };
}

export const clipPermissions: Domain = {
  title: 'Who may clip',
  resolvers: {
    Query: {
      canCreateClip: (_source, { broadcasterID, vodID }, { world, viewer }) =>
        clipPermissionOf(world, world.users.get(broadcasterID) ?? world.videos.get(vodID)?.owner, viewer),
    },
  },
  controls: {
    'clip-rule': {
      about:
        'Sets who may clip: "everybody", "subscribers", or a number: who has followed for that many minutes.',
      example: { channel: 'kestrel', rule: 10 },
      run({ channel, rule }, { world }) {
        const isNamed = rule === 'everybody' || rule === 'subscribers';
        rulesOf(world).set(requireChannel(world, channel).login, isNamed ? rule : Number(rule));
      },
    },
  },
  thingsToTry: [
    {
      title: 'Follow to clip',
      hint: 'Tap the dimmed Clip button, follow, and tap it again.',
      channel: FOLLOWERS_ONLY,
      before: [['unfollow', { channel: FOLLOWERS_ONLY }]],
    },
  ],
};
