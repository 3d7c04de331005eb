/*
 * Plays one poll through its scene and casts votes on it directly through castVote, checking the
 * refusals, the charge and the archiving.
 */
import { expect, it } from 'vitest';
import { createContext } from '../../context';
import { createWorld, requireChannel, requireUser } from '../../world';
import { walletOf } from '../channel-points';
import { castVote } from './actions';
import { playPoll } from './scene';
import { type ChannelPoll, pollsOf } from './state';

it('playPoll: a poll takes one free vote and paid ones, until its scene ends and archives it', () => {
  const world = createWorld();
  const service = createContext(world, []);
  const channel = requireChannel(world, 'orla');
  const user = requireUser(world, 'me');
  // Ids are just their kind, so the poll is "poll" and its first choice "poll-choice-1", which the
  // votes below name.
  const scene = playPoll({ ...service, channel, options: {}, newId: (kind) => kind });
  // Runs the scene to its first pause: the poll is stored and ACTIVE, and the crowd has not voted
  // yet.
  scene.next();
  const poll = pollsOf(world).get(channel.id) as ChannelPoll;
  const wallet = walletOf(world, user, channel);
  // Enough for one paid vote at 100, but not for two.
  wallet.balance = 150;
  const vote = (id: string, points: number) =>
    castVote(service, poll, { id, user, points, choiceId: 'poll-choice-1' });

  expect(vote('free', 0)).toBeUndefined();
  expect(vote('second', 0)).toBe('TOKENS_REQUIRED');
  expect(vote('cheap', 1)).toBe('INVALID_TOKEN_AMOUNT');
  // The second call repeats the id, so it succeeds without a charge and the balance ends at 150 -
  // 100 = 50.
  expect([vote('paid', 100), vote('paid', 100)]).toEqual([undefined, undefined]);
  expect(vote('broke', 100)).toBe('INSUFFICIENT_POINTS');
  expect(wallet.balance).toBe(50);
  expect(poll.choices[0]?.totalVotes).toBe(2);
  expect(poll.topCommunityPointsContributor?.communityPointsAmount).toBe(100);

  // Drains the generator without waiting out the seconds it yields, which leaves the poll ARCHIVED
  // and out of the map.
  Array.from(scene);
  expect(vote('late', 100)).toBe('POLL_NOT_ACTIVE');
  expect(pollsOf(world).has(channel.id)).toBe(false);
});
