import { expect, it } from 'vitest';
import {
  celebrationLevelLabel,
  celebrationParticleCount,
  selectCelebrationAnimation,
  selectZelvaneCelebration,
  toApproachingEventsRemaining,
  toZelvaneConductor,
  toZelvaneReward,
} from '.';
import { NO_TRAIN, phaseOf, withSnapshot } from './train-state';

const train = (level: number, progression: number, goal = 100) => ({
  id: 't',
  progress: { level: { value: level }, progression, goal },
});

it.each([
  ['Active', train(4, 95), 0, 'level_4_95 simmer 14'],
  ['Active', train(4, 94.9), 0, '0 no_animation 0'],
  ['Active', train(4, 80), 20, 'level_4_95 simmer 14'],
  ['ATHReached', train(4, 80), 20, '0 no_animation 0'],
  ['Active', train(4, 1, 0), 0, 'level_4_95 simmer 14'],
  ['Active', train(4, 0, 0), 0, '0 no_animation 0'],
  ['LevelUp', train(5, 0), 0, 'level_5_complete fireworks 25'],
  ['PreLevelUp', train(4, 0), 0, 'level_4_complete simmer_rain 14'],
  ['LevelUp', null, 0, '0 no_animation 0'],
  ['Ending', train(4, 99), 0, '0 no_animation 0'],
] as const)('selectZelvaneCelebration(%s, %j, %i) leads to "%s"', (phase, record, pointsPerSub, expected) => {
  const celebration = selectZelvaneCelebration(phase, record, pointsPerSub);
  const animation = selectCelebrationAnimation(celebration, 5);
  expect(`${celebrationLevelLabel(celebration)} ${animation} ${celebrationParticleCount(animation)}`).toBe(
    expected,
  );
});

it('withSnapshot celebrates the completed level, and drops late snapshots', () => {
  const started = withSnapshot(NO_TRAIN, train(2, 50));
  expect(phaseOf(started)).toBe('Active');
  const next = withSnapshot(started, train(3, 5));
  expect([phaseOf(next), next.completedLevel]).toEqual(['LevelUp', 2]);
  expect(withSnapshot(next, train(2, 90))).toBe(next);
  const ended = withSnapshot(next, train(3, 5), true);
  expect(phaseOf(withSnapshot(ended, train(3, 9)))).toBe('Ending');
  expect(phaseOf(withSnapshot(ended, { ...train(1, 0), id: 'new' }))).toBe('Active');
});

it('toZelvaneConductor, toZelvaneReward and toApproachingEventsRemaining convert pushed records', () => {
  const user = { id: '1', login: 'a', display_name: 'A', profile_image_url: '' };
  const participations = { 'ZIBS.CHEER.X': 3, SUBS: 1 };
  expect(toZelvaneConductor('ZIBS', { id: 'c', user, participations }).participation).toMatchObject([
    { source: 'ZIBS', action: 'CHEER', quantity: 3 },
    { source: 'SUBS', action: null, quantity: 1 },
  ]);
  expect(toZelvaneReward({ id: 'r', type: 'BADGE' })).toMatchObject({ badge: { id: 'r', imageURL: '' } });
  expect(() => toZelvaneReward({ id: 'r', type: 'HAT' })).toThrow('unknown reward type found');
  expect(toApproachingEventsRemaining({ 10: 1, '02': 2, 5: 3 }).map(({ events }) => events)).toEqual([
    2, 5, 10,
  ]);
});
