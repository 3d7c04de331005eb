/*
 * Keeps at most one celebration per channel, in a map by login that each world starts with a few
 * seeded entries. Setting a kind replaces the entry and null removes it.
 */
import { randomUUID } from 'node:crypto';
import { perWorld, type World, type WorldUser } from '../../world';

const TYPES = {
  birthday: 'CreatorBirthdayStreamEventCelebration',
  partner: 'PartnerAnniversaryStreamEventCelebration',
  affiliate: 'AffiliateAnniversaryStreamEventCelebration',
  'first-stream': 'FirstStreamAnniversaryStreamEventCelebration',
};

const SEEDED = {
  sol: TYPES.birthday,
  ministry_of_bricks: TYPES.partner,
  lea_lit: TYPES.affiliate,
  minji_draws: TYPES['first-stream'],
};

/** Celebrations by the channel's login. */
export const celebrationsOf = perWorld(
  () =>
    new Map(
      Object.entries(SEEDED).map(([login, __typename]) => [
        login,
        { __typename, id: `celebration-${login}` },
      ]),
    ),
);

/** Starts a new celebration in a channel; null ends the current one. */
export function setCelebration(world: World, { login }: WorldUser, kind: unknown): void {
  // Comparing against the listed names accepts a value of any type, and an inherited property name
  // such as toString finds nothing.
  const __typename = Object.entries(TYPES).find(([name]) => name === kind)?.[1];
  // The random id makes a repeat of the same kind a new celebration, whereas seeded ids stay the
  // same.
  if (__typename) celebrationsOf(world).set(login, { __typename, id: randomUUID() });
  else if (kind === null) celebrationsOf(world).delete(login);
  else throw new Error(`The kind must be null or one of: ${Object.keys(TYPES).join(', ')}`);
}
