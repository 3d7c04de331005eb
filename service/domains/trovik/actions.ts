/*
 * Runs the prize's side of a train: `startTrovik` hands `startTrain` the rules, and those rules
 * answer each contribution and the end of the time. A contribution becomes a sized hit, which is
 * published while the total stays under `HEALTH`; the one that reaches it ends the train as
 * COMPLETED. Both endings then go through `grantRewards`, where the presence of a breaker decides
 * which emote is given and to whom.
 */
import { zelvaneRewards } from '#app/pubsub/topics';
import type { ServiceContext } from '../../part';
import { grantEmote, type WorldUser } from '../../world';
import { ZELVANE_SET_ID } from '../../world/data/emotes';
import { addEmote } from '../emotes';
import {
  type Contribution,
  endTrain,
  isEligible,
  publishTrain,
  startTrain,
  type Train,
  type TrainRules,
} from '../zelvane';
import { STAGES } from './art';

/** The points that the prize takes before it bursts. */
export const HEALTH = 15_000;

const BURST_EMOTE = { id: 'emotesv2_7c1e04b9a35d4f6e8b20d91c5a7f3e61', token: 'TrovBurst' };
const CONSOLATION_EMOTE = { id: 'emotesv2_2f9a6d30c8e14b57a4d3e0b6719c85f2', token: 'TrovPhew' };
const BREAKER_BADGE = { id: 'trovik-breaker', type: 'BADGE', badge_id: 'trovik-breaker' };

/** The least amounts for each size above SMALL. */
const HIT_SIZES = [
  { size: 'XLARGE', SUBS: 11, ZIBS: 2000 },
  { size: 'LARGE', SUBS: 5, ZIBS: 500 },
  { size: 'MEDIUM', SUBS: 2, ZIBS: 100 },
];

/**
 * The table runs from the largest size down, so the first match is the right one: 5 SUBS miss
 * XLARGE at 11 and stop at LARGE. Reordering the rows would shrink hits.
 */
const hitOf = ({ user, source, amount }: Contribution) => ({
  display_name: user.displayName,
  hit_size: HIT_SIZES.find((least) => amount >= least[source])?.size ?? 'SMALL',
});

/**
 * Three stages split 15000 into steps of 5000: a total of 4999 gives index 0, 5000 gives 1 and
 * 10000 gives 2. At 15000 the index is 3, past the end, so the fallback keeps the last stage.
 */
const stageOf = ({ total }: Train) => STAGES[Math.floor((STAGES.length * total) / HEALTH)] ?? 'ALMOST_BROKEN';

/** A burst rewards everybody who is online, and its breaker with a badge. An expiry rewards only who took part. */
function grantRewards(service: ServiceContext, train: Train, breaker: WorldUser | null): void {
  const { world } = service;
  const emote = breaker ? BURST_EMOTE : CONSOLATION_EMOTE;
  addEmote(world, { ...emote, setID: ZELVANE_SET_ID, type: 'TROVIK', owner: null });
  for (const user of world.users.values()) {
    const topic = zelvaneRewards(user.id);
    // Taking part is always enough. Having a listener on the rewards topic counts only after a
    // burst.
    if (!isEligible(train, user) && !(breaker && service.listenersSince(topic).length > 0)) continue;
    grantEmote(world, user, emote.id);
    service.publish(topic, {
      type: 'zelvane-rewards',
      data: {
        zelvane_id: train.id,
        channel_id: train.channel.id,
        rewards: [{ ...emote, type: 'EMOTE' }, ...(user === breaker ? [BREAKER_BADGE] : [])],
      },
    });
  }
}

interface TrovikOptions {
  seconds: number;
  /** Sends the end before the hit that caused it, so that the app learns late who broke the prize. */
  namesBreakerLate?: boolean;
}

export function trovikRules({ namesBreakerLate }: Pick<TrovikOptions, 'namesBreakerLate'> = {}): TrainRules {
  return {
    details: (train) => ({ id: train.id, deteriorationStage: stageOf(train) }),
    onContribution(service, train, contribution) {
      const hit = hitOf(contribution);
      const announceHit = () => publishTrain(service, train, 'zelvane-progression', { trovik_hits: [hit] });
      // The total must already include this contribution, or the breaking hit would be announced
      // as an ordinary one.
      if (train.total < HEALTH) return announceHit();
      endTrain(service, train, 'COMPLETED', namesBreakerLate ? {} : { breaking_hit: hit }, {
        grants: false,
      });
      // The hit was left out of the end above, so it has to follow here or the app would never
      // learn it.
      if (namesBreakerLate) announceHit();
      grantRewards(service, train, contribution.user);
    },
    onRunOut(service, train) {
      endTrain(service, train, 'EXPIRED');
      grantRewards(service, train, null);
    },
  };
}

export const startTrovik = (service: ServiceContext, channel: WorldUser, options: TrovikOptions): Train =>
  startTrain(service, channel, { variant: 'TROVIK', seconds: options.seconds, rules: trovikRules(options) });
