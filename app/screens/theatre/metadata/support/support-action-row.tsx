import { StyleSheet, View } from 'react-native';
import { useChannelPromotions } from '#app/commerce/promotions';
import { DoubleTapShield, spacing, useKeptFocus, useTextScale } from '#app/components';
import { FollowButton, type FollowButtonProps } from '#app/follow/button';
import { useFollowNotificationSettings } from '#app/follow/notifications';
import { AvailabilityWrapper } from '#app/telemetry';
import { useChannel, useTheatreSubscribe } from '#app/theatre-session';
import {
  GiftButton,
  SubscribeButton,
  SubscribeButtonWithPromo,
  type SupportPurchaseProps,
} from './commerce-buttons';
import type { SupportButtonSpec } from './support-buttons';
import { useSupportPanels } from './support-panels';

export interface SupportActionRowProps
  extends Pick<
      FollowButtonProps,
      | 'channelId'
      | 'channelLogin'
      | 'channelDisplayName'
      | 'channelGame'
      | 'partner'
      | 'primaryColorHex'
      | 'isLive'
      | 'onOverlayOpenChange'
      | 'overlayPresentation'
      | 'recommendedFollowsAnchorRef'
      | 'analyticsSurface'
    >,
    Pick<SupportPurchaseProps, 'chatMode' | 'subscriberContext'> {
  buttons: readonly SupportButtonSpec[];
  followIconGap?: number;
  /** Puts icons before the subscribe and gift labels. */
  showPurchaseIcons?: boolean;
  /** Runs what opens a panel. A sheet passes its own, to close first. */
  openPanel?: (open: () => void) => void;
}

const SUBSCRIBE = { name: 'SubButton', category: 'monetization', feature: 'Subscriptions' };

// The buttons are short and close together, so extend them only vertically.
const HIT_SLOP = { top: 8, bottom: 8 };

/** With less room for "Subscribe", the buttons wrap. */
const MIN_WIDTH = 96;

/** The gift button's discount. A row has room for one discount, and one that was pushed to the viewer goes first. */
function useGiftDiscountPercent({ channelId, buttons }: SupportActionRowProps): number | undefined {
  const currentUserID = useChannel().viewer.id;
  const { giftCampaign, pushed } = useChannelPromotions({ channelId, currentUserID });
  const hasLabel = (wanted: SupportButtonSpec['kind']) =>
    buttons.some(({ kind, iconOnly }) => kind === wanted && !iconOnly);
  return hasLabel('gift') && !(pushed && hasLabel('subscribe')) ? giftCampaign?.discountPercent : undefined;
}

/** The chosen buttons, from start to end. */
export function SupportActionRow(props: SupportActionRowProps) {
  const { viewer, requireLogin } = useChannel();
  const { isSubscribed } = useTheatreSubscribe();
  const { onOpenSubscribe, onOpenGift } = useSupportPanels(props);
  const minWidth = MIN_WIDTH * useTextScale();
  const notificationSettings = useFollowNotificationSettings(props.channelId);
  const promoDiscountPercent = useGiftDiscountPercent(props);
  return (
    <View {...useKeptFocus()} style={styles.row}>
      {props.buttons.map(({ kind, ...look }) => {
        const common = {
          size: 'small',
          hitSlop: HIT_SLOP,
          fullWidth: look.fullWidth,
          channelId: props.channelId,
          channelLogin: props.channelLogin,
          analyticsSurface: props.analyticsSurface,
          testID: `support-${kind}`,
        } as const;
        const purchase = {
          ...common,
          ...look,
          // The wrapper stretches it. A phone would count a width of 100% as the row's own, and wrap the other buttons.
          fullWidth: false,
          showIcon: props.showPurchaseIcons && kind !== 'upgrade',
          isSubscribed,
          chatMode: props.chatMode,
          subscriberContext: props.subscriberContext,
        };
        return (
          <View key={kind} style={look.fullWidth && [styles.wide, { minWidth }]}>
            {kind === 'follow' && (
              <FollowButton
                {...common}
                {...notificationSettings}
                iconGap={props.followIconGap}
                recommendedFollowsAnchorRef={props.recommendedFollowsAnchorRef}
                channelDisplayName={props.channelDisplayName}
                channelGame={props.channelGame}
                partner={props.partner}
                primaryColorHex={props.primaryColorHex}
                isLive={props.isLive}
                following={viewer.isFollowing}
                onRequireLogin={requireLogin}
                onOverlayOpenChange={props.onOverlayOpenChange}
                overlayPresentation={props.overlayPresentation}
              />
            )}
            {kind === 'subscribe' && (
              <AvailabilityWrapper {...SUBSCRIBE} mode="boundary" beaconKey={props.channelId}>
                <SubscribeButtonWithPromo
                  {...purchase}
                  currentUserID={viewer.id}
                  suppressPromoLabel={promoDiscountPercent !== undefined}
                  onOpenPanel={onOpenSubscribe}
                />
              </AvailabilityWrapper>
            )}
            {kind === 'upgrade' && (
              <SubscribeButton
                {...purchase}
                isUpgrade
                onOpenPanel={onOpenSubscribe}
                testID="upgrade-sub-button"
              />
            )}
            {kind === 'gift' && (
              <GiftButton
                {...purchase}
                currentUserID={viewer.id}
                promoDiscountPercent={promoDiscountPercent}
                onOpenPanel={onOpenGift}
              />
            )}
          </View>
        );
      })}
      {/* Following puts another button under the finger, and so does the bell, which comes with the response. */}
      <DoubleTapShield content={`${viewer.isFollowing} ${notificationSettings.notificationSettingsLoaded}`} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    gap: spacing.s0100,
    // Long labels wrap. Without it they would lie over the avatar. A phone takes 100% for a hair less, and would wrap the last
    // button of a row that is just as wide as its buttons.
    maxWidth: '100.1%',
  },
  wide: { flexGrow: 1, flexBasis: 'auto' },
});
