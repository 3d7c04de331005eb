/*
 * Fills a new world with its first users and with the badges that chat can show. `createWorld`
 * calls `addPeople` before `addChannels`, which looks these users up by login and makes chatters
 * the curators of clips. Channels are made through `createUser` too, so they share its defaults
 * and end up in the same map of users.
 */
import { GLOBAL_BADGES, SUBSCRIBER_MONTHS } from './data/badges';
import { CHATTERS } from './data/chatters';
import { hashOf } from './random';
import type { World, WorldUser } from './types';

export const VIEWER_ID = '42';

const DAY = 86_400_000;

export function createUser(
  world: World,
  user: Pick<WorldUser, 'id' | 'login' | 'displayName'> & Record<string, unknown>,
): WorldUser {
  // Given fields replace the defaults whole: `roles` is not merged, so a caller has to pass all of
  // it. Accounts are 200 to 3,199 days old, depending on the login.
  const created: WorldUser = {
    __typename: 'User',
    chatColor: '',
    chatBadges: [],
    stream: null,
    description: '',
    profileImageURL: `/images/avatar/${user.login}.svg`,
    bannerImageURL: `/images/banner/${user.login}.svg`,
    createdAt: new Date(world.now() - (200 + (hashOf(user.login) % 3000)) * DAY).toISOString(),
    blockedUsers: [],
    zibsBalance: 0,
    roles: { isPartner: false, isAffiliate: false, isStaff: false, isGlobalMod: false, isSiteAdmin: false },
    ...user,
  };
  world.users.set(created.id, created);
  return created;
}

/** The signed-in viewer, a staff member and the crowd; `addChannels` gives them their subscriptions and roles. */
export function addPeople(world: World): void {
  createUser(world, {
    id: VIEWER_ID,
    login: 'me',
    displayName: 'Me',
    chatColor: '#FF69B4',
    email: 'me@example.org',
    isEmailVerified: false,
    isPhoneNumberVerified: false,
    zibsBalance: 1250,
    hasNimbo: false,
    hasAurix: false,
  });
  createUser(world, {
    id: '43',
    login: 'wren_at_vexora',
    displayName: 'Wren_at_Vexora',
    roles: { isPartner: false, isAffiliate: false, isStaff: true, isGlobalMod: false, isSiteAdmin: false },
  });
  // Ids count up from 501 and channels start at 900, so there is room for 399 chatters before the
  // two collide.
  CHATTERS.forEach(([login, displayName, chatColor, chatBadges = []], index) => {
    const hasNimbo = chatBadges.includes('nimbo/1');
    createUser(world, { id: String(501 + index), login, displayName, chatColor, chatBadges, hasNimbo });
  });
  // The id has the form that users' badge lists hold, such as "vip/1".
  const badge = (setID: string, version: string, title: string) => ({
    __typename: 'Badge' as const,
    id: `${setID}/${version}`,
    setID,
    version,
    title,
    imageURL: `/images/badge/${setID}/${version}.svg`,
  });
  // The first entry, 0, is skipped because the global badges already include "subscriber/0".
  world.badges.push(
    ...GLOBAL_BADGES.map(({ setID, version, title }) => badge(setID, version, title)),
    ...SUBSCRIBER_MONTHS.slice(1).map((months) =>
      badge('subscriber', String(months), `${months}-Month Subscriber`),
    ),
  );
}
