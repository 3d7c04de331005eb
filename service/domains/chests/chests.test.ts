/*
 * Checks that the season's pool matches the app's catalogue, and that chests and share tokens
 * can't be spent twice.
 */
import { expect, it, vi } from 'vitest';
import { RARITY_SEASON_COLLECTIONS } from '#app/emotes';
import { createContext } from '../../context';
import { createWorld, requireChannel, requireUser } from '../../world';
import { domains } from '..';
import { grantChests, openChests, progressOf, shareResults } from './actions';
import { POOL } from './season';

it("POOL holds the emotes of the app's rarity catalogue", () => {
  // The comparison covers order too, so the pool must run collection by collection, with the tiers
  // in catalogue order.
  expect(POOL.map(({ id, token, tier }) => ({ emoteID: id, token, tier }))).toEqual(
    RARITY_SEASON_COLLECTIONS.flatMap(({ variants }) => variants),
  );
});

it('openChests spends only chests that are there, and a share token once', () => {
  const world = createWorld();
  const service = { ...createContext(world, domains), publish: vi.fn(), sayInChat: vi.fn() };
  const [me, orla] = [requireUser(world, 'me'), requireChannel(world, 'orla')];
  grantChests(service, me, 'PAID', 2);
  const open = (PAID: number) => openChests(service, me, { PAID, FREE: 0, FTUE: 0 });
  // With two chests granted, 3 is too many, -1 and 0 are refused, 2 spends both, and 1 then finds
  // none.
  expect([3, -1, 0, 2, 1].map(open)).toEqual([false, false, false, true, false]);

  const [token = ''] = progressOf(world, me).shares.keys();
  // An undefined code means success, so just the middle call posts in chat.
  const codes = ['other', token, token].map((one) => shareResults(service, me, orla, one));
  expect(codes).toEqual(['SHARE_NOT_FOUND', undefined, 'INVALID_REQUEST']);
  expect(service.sayInChat).toHaveBeenCalledOnce();
});
