/*
 * Tells who is in a channel's chat, grouped by role, and seeds the users that fill the longest
 * list. The seed creates the bot and the lurkers, presentIn chooses who is there, and chattersOf
 * sorts them into lists and counts them. Moderators and VIPs come from the room's own sets
 * instead, so they are listed whether or not presentIn returns them.
 */
import { badge } from '../../images/badges';
import type { Domain } from '../../part';
import { createUser, type World, type WorldUser } from '../../world';

/** The channel with staff, a bot and a long list, and the one where nobody chats. */
const CROWDED = 'orla';
const DESERTED = 'roza';
const BOT = 'pitlane_bot';

const MOODS = 'amber brisk calm dusty eager foggy gentle hazy idle jolly keen lucky mellow'.split(' ');
const THINGS =
  'acorn beetle comet dune ember fern gull heron inlet jetty kelp lantern moth newt oar pebble quince reed shoal thistle'.split(
    ' ',
  );
/**
 * 13 moods times 20 things give 260 logins, from amber_acorn to mellow_thistle.
 */
const LURKERS = MOODS.flatMap((mood) => THINGS.map((thing) => `${mood}_${thing}`));
const FIRST_LURKER_ID = 70_000;

/** The badge set of each role's image, by the image's id. */
const ROLE_BADGES = new Map([
  ['5527c58c-fb7d-422d-b71b-f309dcb85cc1', 'broadcaster'],
  ['d97c37bd-a6f5-4c38-8f57-4e4bef88af34', 'staff'],
  ['3267646d-33f0-4b17-b3df-f923a41db1d0', 'moderator'],
  ['b817aba4-fad8-49e2-b88a-7cc744dfa6ec', 'vip'],
  ['3ffa9565-c35b-4cad-800b-041e60659cf2', 'bot'],
]);

/**
 * Throws for a user without roles, so everyone passed in must have them.
 */
const isStaff = ({ roles }: WorldUser) => (roles as { isStaff: boolean }).isStaff;

function presentIn(world: World, owner: WorldUser): WorldUser[] {
  // An offline channel has nobody present, just like the deserted one.
  if (!owner.stream || owner.login === DESERTED) return [];
  // Staff are removed before the cut, so they don't use up places: with a viewersCount of 5 the
  // list holds five others if there are that many.
  if (owner.login !== CROWDED) {
    return world
      .chatters()
      .filter((user) => !isStaff(user))
      .slice(0, owner.stream.viewersCount);
  }
  // The crowded channel keeps staff, adds the lurkers and isn't cut to its viewersCount.
  return [...world.chatters(), ...[...world.users.values()].filter(({ isLurker }) => isLurker)];
}

function chattersOf(world: World, owner: WorldUser) {
  const { moderators, vips, bans } = world.roomOf(owner.id);
  const usersOf = (ids: Set<string>) => [...ids].flatMap((id) => world.users.get(id) ?? []);
  // Moderators and VIPs have lists of their own and would otherwise show up again below. Banned
  // users are left out here.
  const others = presentIn(world, owner).filter(
    ({ id }) => !moderators.has(id) && !vips.has(id) && !bans.has(id),
  );
  const isDeserted = owner.login === DESERTED;
  // In the deserted channel every list but broadcasters is empty, so its count is 1.
  const lists = {
    broadcasters: [owner],
    staff: others.filter(isStaff),
    moderators: isDeserted ? [] : usersOf(moderators),
    vips: isDeserted ? [] : usersOf(vips),
    chatbots: others.filter(({ login }) => login === BOT),
    viewers: others.filter((user) => !isStaff(user) && user.login !== BOT),
  };
  return { ...lists, count: Object.values(lists).flat().length };
}

export const chatters: Domain = {
  title: 'Who is in chat',
  seed(world) {
    // The bot gets id 70000 and the lurkers 70001 to 70260, so other users must stay out of that
    // range.
    [BOT, ...LURKERS].forEach((login, index) => {
      createUser(world, { id: String(FIRST_LURKER_ID + index), login, displayName: login, isLurker: true });
    });
  },
  resolvers: { Channel: { chatters: ({ owner }, _args, { world }) => chattersOf(world, owner) } },
  flags: { 'chatbots-section-enabled': true },
  pictures: {
    'role-badge'(id) {
      const set = ROLE_BADGES.get(id);
      return set ? { width: 18, height: 18, body: badge(set, '1') } : null;
    },
  },
  thingsToTry: [
    { title: 'The community, by role', hint: 'Tap the viewer count.', channel: CROWDED },
    { title: 'Nobody in the list', hint: 'Tap the viewer count.', channel: DESERTED },
    {
      title: 'The list fails to load',
      hint: 'Tap the viewer count, then Refresh.',
      channel: CROWDED,
      steps: [['next-answer', { operation: 'CommunityTab', error: 'service error', retryAfter: 600 }]],
    },
    {
      title: 'A co-stream’s organiser lists its channels',
      hint: 'Tap the viewer count.',
      channel: 'kestrel',
    },
  ],
};
