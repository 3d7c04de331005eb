/*
 * Builds the list of emotes that a train can bring, adds the level emotes to a new world, and
 * hands out the rewards of a train. The list and the handout both rely on the same number of
 * emotes for each level.
 */
import { zelvaneRewards } from '#app/pubsub/topics';
import type { ServiceContext } from '../../part';
import { grantEmote, type World } from '../../world';
import { ZELVANE_EMOTES, ZELVANE_LEVEL_EMOTES, ZELVANE_SET_ID } from '../../world/data/emotes';
import { isEligible, type Train } from './state';

const EMOTES_PER_LEVEL = 2;

/**
 * The position decides the level: indexes 0 and 1 belong to level 1, indexes 2 and 3 to level 2.
 */
export const POTENTIAL_REWARDS = [...ZELVANE_EMOTES, ...ZELVANE_LEVEL_EMOTES].map(({ id, token }, index) => ({
  level: 1 + Math.floor(index / EMOTES_PER_LEVEL),
  value: { type: 'EMOTE', emote: { id, token } },
}));

export function seedRewards(world: World): void {
  for (const { id, token } of ZELVANE_LEVEL_EMOTES) {
    world.emotes.push({
      __typename: 'Emote',
      id,
      token,
      setID: ZELVANE_SET_ID,
      type: 'ZELVANE',
      owner: null,
    });
  }
}

/** Gives every eligible contributor an emote for each completed level, and at least one. */
export function grantRewards({ world, publish }: ServiceContext, train: Train): void {
  // `train.level` is the level still being filled, so a train in level 4 has completed 3. One that
  // never left level 1 still counts as 1.
  const completedLevel = Math.max(1, train.level - 1);
  // Leaves one entry for a user who gave several times, with the channel of the latest
  // contribution.
  const contributors = new Map(train.contributions.map(({ user, channel }) => [user, channel]));
  for (const [user, channel] of contributors) {
    if (!isEligible(train, user)) continue;
    // One draw holds for all levels of a user: a draw of 1 with 3 completed levels picks indexes
    // 1, 3 and 5.
    const draw = Math.floor(world.random() * EMOTES_PER_LEVEL);
    const emotes = POTENTIAL_REWARDS.filter(
      ({ level }, index) => level <= completedLevel && index % EMOTES_PER_LEVEL === draw,
    ).map(({ value }) => value.emote);
    for (const { id } of emotes) grantEmote(world, user, id);
    publish(zelvaneRewards(user.id), {
      type: 'zelvane-rewards',
      data: {
        zelvane_id: train.id,
        channel_id: channel.id,
        completed_level: completedLevel,
        is_golden_pelko_train: train.variant === 'GOLDEN_PELKO',
        rewards: emotes.map((emote) => ({ ...emote, type: 'EMOTE' })),
      },
    });
  }
}
