import { useIsLargeAccessibilityText } from '#app/components';
import type { TheatreChannel } from '#app/theatre-session';
import {
  resolveSupportButtons,
  SupportActionRow,
  type SupportActionRowProps,
  type SupportButtonSpec,
  useSupportAnalytics,
} from '../../metadata';
import { type SupportButtonState, useLiveTheatre } from '../../state';

/** The shared choice of buttons. In the narrow band, follow leads, and until then the others are icons. */
export function resolveCorvaleSupportButtons(
  state: SupportButtonState,
  { isExpanded = false, isLargeAccessibilityText = false } = {},
): SupportButtonSpec[] {
  const buttons = resolveSupportButtons(state, {
    isExpanded,
    isLargeAccessibilityText,
    applyGiftButtonGating: true,
    giftOnlyWhenSubscribed: !isExpanded,
  });
  if (isExpanded) return buttons;
  const others = buttons
    .filter(({ kind }) => kind !== 'follow')
    .map((spec) => {
      if (spec.kind === 'upgrade') return { kind: spec.kind, variant: spec.variant };
      return state.isFollowing ? spec : { ...spec, iconOnly: true };
    });
  return [...buttons.filter(({ kind }) => kind === 'follow'), ...others];
}

/** The buttons that the viewer is offered now. */
export function useCorvaleSupportButtons({ isExpanded = false } = {}): SupportButtonSpec[] {
  const { supportButtonState, isFollowing } = useLiveTheatre('viewer');
  const isLargeAccessibilityText = useIsLargeAccessibilityText();
  return resolveCorvaleSupportButtons(
    { ...supportButtonState, isFollowing },
    { isExpanded, isLargeAccessibilityText },
  );
}

interface CorvaleSupportActionRowProps
  extends Pick<
    SupportActionRowProps,
    'buttons' | 'overlayPresentation' | 'followIconGap' | 'onOverlayOpenChange' | 'openPanel'
  > {
  channel: TheatreChannel;
}

export const CorvaleSupportActionRow = ({ channel, ...row }: CorvaleSupportActionRowProps) => (
  <SupportActionRow
    {...useSupportAnalytics()}
    channelId={channel.id}
    channelLogin={channel.login ?? undefined}
    channelDisplayName={channel.displayName || channel.login || ''}
    channelGame={channel.stream?.game?.displayName ?? channel.broadcastSettings?.game?.displayName}
    partner={channel.roles?.isPartner}
    primaryColorHex={channel.primaryColorHex}
    isLive={Boolean(channel.stream)}
    {...row}
    showPurchaseIcons
  />
);
