/*
 * Checks in a fresh world, with published topics collected in a list, that payments reach the
 * train and that its end rewards a contributor once.
 */
import { expect, it } from 'vitest';
import { zelvaneRewards } from '#app/pubsub/topics';
import { createContext } from '../../context';
import { createWorld, requireChannel, requireUser } from '../../world';
import { domains } from '..';
import { sendCheer } from '../cheering/actions';
import { giveToCommunity } from '../subscriptions';
import { runOut, startTrain } from './actions';

it('paid cheers and gifts move a train once, and only its contributors get rewards', () => {
  const world = createWorld();
  const topics: unknown[] = [];
  const service = { ...createContext(world, domains), publish: (topic: unknown) => topics.push(topic) };
  const [channel, user] = [requireChannel(world, 'orla'), requireUser(world, 'me')];
  const train = startTrain(service, channel);
  const cheer = (zibs: number, transactionId: string) =>
    sendCheer(service, { user, channel, text: `Cheer${zibs}`, zibs, transactionId });

  // The repeated transaction id is accepted but not counted again, and the cheer beyond the
  // balance adds nothing, which leaves 100.
  expect([cheer(100, 'a'), cheer(100, 'a'), cheer(5000, 'b')]).toEqual([null, null, 'INSUFFICIENT_BALANCE']);
  expect(train.progression).toBe(100);
  giveToCommunity(service, user, channel, 10);
  // Ten gifts are worth 5000 points, 5100 with the cheer. Levels 1 and 2 use up 1600 and 2000, so
  // 1500 remain in level 3.
  expect(train).toMatchObject({ level: 3, progression: 1500, total: 5100 });

  // Drops the earlier topics, so that a second reward from the repeated `runOut` would show up
  // below.
  topics.length = 0;
  runOut(service, train);
  runOut(service, train);
  expect(topics.slice(1)).toEqual([zelvaneRewards(user.id)]);
});
