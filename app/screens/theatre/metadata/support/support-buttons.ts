import type { SupportButtonState } from '../../state';

export interface SupportButtonSpec {
  kind: 'follow' | 'subscribe' | 'gift' | 'upgrade';
  variant: 'primary' | 'secondary';
  /** Shares the row's width with others like it. */
  fullWidth?: boolean;
  iconOnly?: boolean;
}

export interface SupportButtonOptions {
  isExpanded?: boolean;
  isLargeAccessibilityText?: boolean;
  /** Whether the follow button stays after a follow. It has the bell beside it then. */
  hasJustFollowed?: boolean;
  applyGiftButtonGating?: boolean;
  giftOnlyWhenSubscribed?: boolean;
}

type Kind = SupportButtonSpec['kind'];
const secondary = (kind: Kind): SupportButtonSpec => ({ kind, variant: 'secondary' });
const primary = (kind: Kind): SupportButtonSpec => ({ kind, variant: 'primary' });
const wide = (spec: SupportButtonSpec): SupportButtonSpec => ({ ...spec, fullWidth: true });

function expandedButtons({
  isFollowing,
  isSubscribed,
  isUpgradeEligible,
}: SupportButtonState): SupportButtonSpec[] {
  if (!isSubscribed) {
    return isFollowing
      ? [secondary('follow'), wide(secondary('gift')), wide(primary('subscribe'))]
      : [wide(secondary('follow')), wide(secondary('subscribe'))];
  }
  const subscription: SupportButtonSpec = isUpgradeEligible
    ? wide(secondary('upgrade'))
    : { ...secondary('subscribe'), iconOnly: true };
  return isFollowing
    ? [secondary('follow'), subscription, wide(primary('gift'))]
    : [subscription, wide(secondary('gift')), wide(secondary('follow'))];
}

function collapsedButtons({
  isFollowing,
  isSubscribed,
  isUpgradeEligible,
}: SupportButtonState): SupportButtonSpec[] {
  if (!isSubscribed) {
    return isFollowing
      ? [secondary('gift'), primary('subscribe')]
      : [secondary('subscribe'), secondary('follow')];
  }
  return [
    ...(isUpgradeEligible ? [secondary('upgrade')] : []),
    ...(isFollowing ? [primary('gift')] : [secondary('gift'), secondary('follow')]),
  ];
}

function offeredButtons(state: SupportButtonState, options: SupportButtonOptions): SupportButtonSpec[] {
  const { isExpanded = false, isLargeAccessibilityText = false, hasJustFollowed = false } = options;
  if (state.isCreator) {
    if (!state.hasSubscriptionProducts) return [];
    return [isExpanded ? wide(primary('gift')) : primary('gift')];
  }
  if (!state.hasSubscriptionProducts) {
    if (isExpanded) return [wide(secondary('follow'))];
    return state.isFollowing ? [] : [secondary('follow')];
  }
  if (isExpanded) return expandedButtons(state);
  const buttons = collapsedButtons(state);
  const count = buttons.length + (hasJustFollowed ? 1 : 0);
  // Three buttons with labels would leave no room for the channel's name beside them.
  if (!isLargeAccessibilityText && count < 3) return buttons;
  return buttons.map((spec) =>
    spec.variant === 'secondary' && spec.kind !== 'follow' ? { ...spec, iconOnly: true } : spec,
  );
}

/** The buttons that a viewer sees, from start to end. */
export function resolveSupportButtons(
  state: SupportButtonState,
  options: SupportButtonOptions = {},
): SupportButtonSpec[] {
  const isGiftRefused =
    state.acceptsGift === false ||
    (options.applyGiftButtonGating === true && (state.acceptsGift !== true || state.isCreator)) ||
    (options.giftOnlyWhenSubscribed === true && !state.isSubscribed);
  const buttons = offeredButtons(state, options);
  return isGiftRefused ? buttons.filter(({ kind }) => kind !== 'gift') : buttons;
}
