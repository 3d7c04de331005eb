import { screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { renderWithProviders } from '#test/kit';
import { CorvaleCreatorGoalSheetBody } from './body';
import { resolveCorvaleCreatorGoalCta } from './call-to-action';

const VIEWER = {
  isCreator: false,
  isFollowing: false,
  hasSubscriptionProducts: true,
  isSubscribed: false,
  isUpgradeEligible: false,
  acceptsGift: true,
};

it.each([
  [{}, 'subscribe'],
  [{ isSubscribed: true }, 'gift'],
  [{ isSubscribed: true, acceptsGift: false }, null],
  [{ isCreator: true }, null],
  [{ hasSubscriptionProducts: false }, null],
])('resolveCorvaleCreatorGoalCta: %o gives %s', (state, kind) => {
  expect(resolveCorvaleCreatorGoalCta({ ...VIEWER, ...state })).toBe(kind);
});

it.each([
  ['FOLLOWERS', 'Follower Goal: 1.5K / 10K'],
  ['constructor', 'Goal: 1.5K / 10K'],
])('CorvaleCreatorGoalSheetBody titles a goal of the kind %s', (contributionType, title) => {
  const goal = {
    contributionType,
    currentContributions: 1500,
    targetContributions: 10_000,
    description: 'A kiln',
  };
  renderWithProviders(<CorvaleCreatorGoalSheetBody goal={goal} callToAction={null} testID="goal" />);
  expect(screen.getByTestId('goal').textContent).toBe(`${title}A kiln`);
});
