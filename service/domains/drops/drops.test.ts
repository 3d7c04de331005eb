/*
 * Checks claims and daily progress against a real world and service, with `orla` running the whole
 * catalogue and `me` watching.
 */
import { expect, it } from 'vitest';
import { createContext } from '../../context';
import { createWorld, requireChannel, requireUser } from '../../world';
import { domains } from '..';
import { claim, creditDrops, setLinked, startCampaigns } from './actions';
import { dropsOf, openNextDay } from './state';

function setUp() {
  const world = createWorld();
  const service = createContext(world, domains);
  const [me, orla] = [requireUser(world, 'me'), requireChannel(world, 'orla')];
  startCampaigns(world, orla);
  const watch = (amount: number) => creditDrops(service, me, orla, { type: 'WATCH', amount });
  return { world, service, me, watch, drops: dropsOf(world, me) };
}

it('refuses a claim that is early, unlinked, somebody else’s or made twice', () => {
  const { world, service, me, watch } = setUp();
  // The id always names `me`, so passing another viewer tests a claim on somebody else's drop.
  const refusal = (viewer = me) => claim(service, viewer, `${me.id}#comet-helmet-group`).refusal;
  expect(refusal()).toBe('NOT_CLAIMABLE');
  // Exactly the 30 minutes that the helmet needs, which leaves the account link as the only
  // obstacle.
  watch(30);
  expect(refusal()).toBe('ACCOUNT_NOT_LINKED');
  setLinked(service, me, true);
  // The order matters: the array is evaluated from left to right, so the second call makes the
  // claim and the third finds it made.
  expect([refusal(requireUser(world, 'ada')), refusal(), refusal()]).toEqual([
    'NOT_FOUND',
    undefined,
    'ALREADY_CLAIMED',
  ]);
});

it('creditDrops pays a daily drop once a day, and evolves only the equipped lane', () => {
  const { world, watch, drops } = setUp();
  drops.lanes.set('evolutions#first-partners', 'tidekit');
  // The second 20 minutes of a day must not pay the 15 minute stamp again. The evolution needs 20
  // minutes on three days, so it pays on the third.
  for (let day = 0; day < 3; day++) {
    watch(20);
    watch(20);
    openNextDay(world, drops);
  }
  // Filtering by key leaves out the first forms that `me` owns from the start, which belong to
  // `first-partner`.
  const earnedIn = (key: string) =>
    drops.inventory.filter(({ campaign }) => campaign.key === key).map(({ item }) => item.name);
  expect(earnedIn('daily')).toEqual(['Dawn Stamp', 'Reed Stamp', 'Brook Stamp']);
  expect(earnedIn('evolution')).toEqual(['Tidepaw']);
});
