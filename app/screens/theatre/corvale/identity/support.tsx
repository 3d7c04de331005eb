import type { TheatreChannel } from '#app/theatre-session';
import {
  resolveSupportButtons,
  SupportActionRow,
  type SupportActionRowProps,
  type SupportButtonSpec,
  type SupportButtonState,
  type ViewerSupportProps,
} from '../../metadata';

export interface CorvaleSupportInputs extends ViewerSupportProps {
  supportButtonState: SupportButtonState;
}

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

function corvaleSupportRowFacts(
  channel: TheatreChannel,
  { supportButtonState, ...support }: CorvaleSupportInputs,
) {
  return {
    ...support,
    channelId: channel.id,
    channelLogin: channel.login ?? undefined,
    channelDisplayName: channel.displayName || channel.login || '',
    channelGame: channel.stream?.game?.displayName ?? channel.broadcastSettings?.game?.displayName,
    partner: channel.roles?.isPartner,
    primaryColorHex: channel.primaryColorHex,
    isSubscribed: supportButtonState.isSubscribed,
    isLive: Boolean(channel.stream),
  };
}

interface CorvaleSupportActionRowProps
  extends Pick<SupportActionRowProps, 'buttons' | 'overlayPresentation' | 'followIconGap'> {
  channel: TheatreChannel;
  support: CorvaleSupportInputs;
}

export const CorvaleSupportActionRow = ({ channel, support, ...row }: CorvaleSupportActionRowProps) => (
  <SupportActionRow {...corvaleSupportRowFacts(channel, support)} {...row} showPurchaseIcons />
);
