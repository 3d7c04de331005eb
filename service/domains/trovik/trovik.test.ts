/*
 * Plays `trovikScene` against a real service and checks the snapshots that its train publishes.
 * The tests share one service and one channel, so each play must finish its train: the scene
 * returns at once on a busy channel, and the next test would get no snapshots.
 */
import { afterAll, beforeAll, expect, it } from 'vitest';
import { type ZelvaneSnapshot, zelvane } from '#app/pubsub/topics';
import { type Service, startService } from '../..';
import type { Stage } from '../../part';
import { requireChannel } from '../../world';
import { trainOf } from '../zelvane';
import { trovikScene } from './scene';

let service: Service;
beforeAll(async () => {
  service = await startService();
});
afterAll(() => service.close());

/** Plays the scene without its pauses, and returns the snapshots as the app parses them. */
function play(ending: string): ZelvaneSnapshot[] {
  const { world } = service.context;
  const channel = requireChannel(world, 'orla');
  const snapshots: ZelvaneSnapshot[] = [];
  const stage: Stage = {
    ...service.context,
    channel,
    options: { ending },
    newId: String,
    // The topic is ignored and each payload goes through the channel's parser; those that give no
    // snapshot are dropped.
    publish(_topic, payload) {
      const snapshot = zelvane(channel.id).parser(payload);
      if (snapshot) snapshots.push(snapshot);
    },
  };
  // The yielded pauses stand in for a clock. An expired play yields 12 seconds of intro and 20 of
  // hits, then single seconds until 40, where the loop calls `onRunOut` itself.
  let elapsed = 0;
  for (const seconds of trovikScene(stage)) {
    elapsed += seconds;
    const train = trainOf(world, channel);
    if (train && elapsed >= train.seconds) train.rules.onRunOut?.(stage, train);
  }
  return snapshots;
}

it('trovikScene: the scene lands hits of every size, wears the prize down, and names the breaker', () => {
  const snapshots = play('burst');
  const sizes = snapshots.flatMap(({ trovikHits = [] }) => trovikHits.map(({ hitSize }) => hitSize));
  // A set keeps the order of first appearance, so this also checks that the sizes arrive from
  // small to large.
  expect([...new Set(sizes)]).toEqual(['SMALL', 'MEDIUM', 'LARGE', 'XLARGE']);
  const stages = snapshots.filter(({ ended }) => !ended).map((snapshot) => snapshot.trovikDeteriorationStage);
  expect([...new Set(stages)]).toEqual(['HEALTHY', 'DETERIORATED', 'ALMOST_BROKEN']);
  expect(snapshots.at(-1)).toMatchObject({ endReason: 'COMPLETED', breakingHit: { hitSize: 'XLARGE' } });
});

it('trovikScene: a late breaker follows an end that names nobody', () => {
  const [end, late] = play('late-breaker').slice(-2);
  expect([end?.endReason, end?.breakingHit, late?.trovikHits?.length]).toEqual(['COMPLETED', undefined, 1]);
});

it('trovikScene: an expired Trovik ends unbroken', () => {
  expect(play('expired').at(-1)).toMatchObject({ ended: true, endReason: 'EXPIRED' });
});
