import { expect, it } from 'vitest';
import { isLargeAccessibilityText } from '#app/components';
import type { SupportButtonState } from '../../state';
import { resolveSupportButtons, type SupportButtonOptions } from './support-buttons';

const VIEWER: SupportButtonState = {
  isCreator: false,
  hasSubscriptionProducts: true,
  isFollowing: false,
  isSubscribed: false,
  isUpgradeEligible: false,
};
const OPEN = { isExpanded: true };
const LARGE = { isLargeAccessibilityText: true };
const FOLLOWS = { isFollowing: true };
const MEMBER = { isSubscribed: true };
const MAY_UPGRADE = { isSubscribed: true, isUpgradeEligible: true };

/** "!" is primary, "=" shares the width, "." shows its icon only. */
const show = (state: Partial<SupportButtonState>, options?: SupportButtonOptions) =>
  resolveSupportButtons({ ...VIEWER, ...state }, options)
    .map(
      ({ kind, variant, fullWidth, iconOnly }) =>
        kind + (variant === 'primary' ? '!' : '') + (fullWidth ? '=' : '') + (iconOnly ? '.' : ''),
    )
    .join(' ');

it.each<[Partial<SupportButtonState>, SupportButtonOptions | undefined, string]>([
  [{ isCreator: true }, undefined, 'gift!'],
  [{ isCreator: true }, OPEN, 'gift!='],
  [{ isCreator: true, hasSubscriptionProducts: false }, OPEN, ''],
  [{ isCreator: true, acceptsGift: true }, { applyGiftButtonGating: true }, ''],

  [{ hasSubscriptionProducts: false }, undefined, 'follow'],
  [{ hasSubscriptionProducts: false }, OPEN, 'follow='],
  [{ hasSubscriptionProducts: false, ...FOLLOWS }, undefined, ''],
  [{ hasSubscriptionProducts: false, ...FOLLOWS }, OPEN, 'follow='],

  [{}, OPEN, 'follow= subscribe='],
  [FOLLOWS, OPEN, 'follow gift= subscribe!='],
  [{ ...FOLLOWS, ...MEMBER }, OPEN, 'follow subscribe. gift!='],
  [{ ...FOLLOWS, ...MAY_UPGRADE }, OPEN, 'follow upgrade= gift!='],
  [MEMBER, OPEN, 'subscribe. gift= follow='],

  [{}, undefined, 'subscribe follow'],
  [{}, LARGE, 'subscribe. follow'],
  [{}, { hasJustFollowed: true }, 'subscribe. follow'],
  [FOLLOWS, undefined, 'gift subscribe!'],
  [FOLLOWS, LARGE, 'gift. subscribe!'],
  [{ ...FOLLOWS, ...MAY_UPGRADE }, LARGE, 'upgrade. gift!'],
  [MEMBER, undefined, 'gift follow'],
  [MAY_UPGRADE, undefined, 'upgrade. gift. follow'],

  [{ ...FOLLOWS, acceptsGift: false }, undefined, 'subscribe!'],
  [FOLLOWS, { applyGiftButtonGating: true }, 'subscribe!'],
  [{ ...FOLLOWS, acceptsGift: true }, { applyGiftButtonGating: true }, 'gift subscribe!'],
  [FOLLOWS, { giftOnlyWhenSubscribed: true }, 'subscribe!'],
])('resolveSupportButtons offers %j with %j: "%s"', (state, options, buttons) => {
  expect(show(state, options)).toBe(buttons);
});

it('isLargeAccessibilityText begins at a font scale of 1.55', () => {
  expect([1, 1.549, 1.55, 2].map(isLargeAccessibilityText)).toEqual([false, false, true, true]);
});
