import { type MessageDescriptor, useIntl } from 'react-intl';
import {
  useGiftButtonPromoImpression,
  usePromtideSubOffer,
  useSubscribeButtonPromoImpression,
  useTargetedPromo,
} from '#app/commerce/promotions';
import {
  Button,
  type ButtonProps,
  defineMessages,
  IconArrowUp,
  IconButton,
  type IconComponent,
  IconGift,
  IconStar,
} from '#app/components';
import { type AnalyticsClient, useTrack, type ViewerId } from '#app/platform';
import {
  generateCommerceSessionId,
  type MobileCommerceChatMode,
  MobileCommerceProductType,
  MobileCommerceSource,
  SubEventAction,
  SubLocation,
  trackMobileCommerceStart,
  trackMobileSubscribeButton,
  trackTheatreUiInteraction,
} from '#app/telemetry';

const LOOKS = {
  subscribe: {
    icon: IconStar,
    itemName: 'subscribe_button',
    label: { id: 'SupportButtons.subscribe', defaultMessage: 'Subscribe' },
  },
  upgrade: {
    icon: IconArrowUp,
    itemName: 'upgrade_button',
    label: { id: 'SupportButtons.upgrade', defaultMessage: 'Upgrade' },
  },
  gift: {
    icon: IconGift,
    itemName: 'gift_button',
    label: { id: 'SupportButtons.gift', defaultMessage: 'Gift a Sub' },
  },
} satisfies Record<string, { icon: IconComponent; itemName: string; label: MessageDescriptor }>;

/**
 * Labels with a discount. They are no wider than the plain ones, which leave just enough room for the channel's name.
 */
const promoLabels = defineMessages({
  subscribe: { id: 'SupportButtons.subscribePromo', defaultMessage: 'Sub −{percent}%' },
  gift: { id: 'SupportButtons.giftPromo', defaultMessage: 'Gift −{percent}%' },
});

/** The viewer's subscription, for analytics. */
export interface SubscriberContext {
  cumulativeTenureMonths?: number;
  hasAurix?: boolean;
  currentTokenBalance?: number;
}

interface CommerceButtonProps extends Pick<ButtonProps, 'size' | 'fullWidth' | 'hitSlop' | 'testID'> {
  kind: keyof typeof LOOKS;
  channelId: string;
  channelLogin?: string;
  isSubscribed: boolean;
  variant: 'primary' | 'secondary';
  iconOnly?: boolean;
  /** Puts the icon before the label. */
  showIcon?: boolean;
  /** A text that replaces the plain label, but not one with a discount. */
  overrideText?: string;
  /** A discount that the label advertises. */
  promoDiscountPercent?: number;
  chatMode?: MobileCommerceChatMode;
  subscriberContext?: SubscriberContext;
  analyticsSurface?: string;
  /** Opens the panel where the viewer chooses. Its purchase belongs to the session of this tap. */
  onOpenPanel?: (commerceSessionId: string) => void;
}

export type SupportPurchaseProps = Omit<CommerceButtonProps, 'kind'>;

/** A button that leads to subscribing, or to a higher tier. */
export const SubscribeButton = ({
  isUpgrade = false,
  ...props
}: SupportPurchaseProps & { isUpgrade?: boolean }) => (
  <CommerceButton {...props} kind={isUpgrade ? 'upgrade' : 'subscribe'} />
);

interface PromotedButtonProps extends SupportPurchaseProps {
  currentUserID: ViewerId;
}

/** The subscribe button with the viewer's discount. A targeted discount wins over the yearly campaign's. */
export function SubscribeButtonWithPromo({
  currentUserID,
  suppressPromoLabel,
  ...props
}: PromotedButtonProps & { suppressPromoLabel: boolean }) {
  const audience = { channelId: props.channelId, currentUserID };
  const targeted = useTargetedPromo(audience);
  const promtide = usePromtideSubOffer(audience);
  const promoInfo = suppressPromoLabel || props.iconOnly ? null : (targeted ?? promtide);
  useSubscribeButtonPromoImpression({ ...audience, promoInfo });
  return <SubscribeButton {...props} promoDiscountPercent={promoInfo?.smallestDiscount} />;
}

export const GiftButton = ({ currentUserID, ...props }: PromotedButtonProps) => (
  <>
    <CommerceButton {...props} kind="gift" />
    {props.promoDiscountPercent !== undefined && (
      <GiftPromoImpression {...props} currentUserID={currentUserID} />
    )}
  </>
);

/** A separate component, so that a button without a discount doesn't watch the cached offers. */
function GiftPromoImpression(props: PromotedButtonProps): null {
  useGiftButtonPromoImpression({
    ...props,
    channelLogin: props.channelLogin,
    labelPercent: props.promoDiscountPercent,
  });
  return null;
}

function CommerceButton(props: CommerceButtonProps) {
  const { kind, variant, iconOnly = false, size = 'small', fullWidth, hitSlop, testID } = props;
  const { icon: Icon, label } = LOOKS[kind];
  const { formatMessage } = useIntl();
  const onPress = useCommercePress(props);
  const text = props.overrideText ?? formatMessage(label);
  const percent = props.promoDiscountPercent;
  if (iconOnly) {
    return (
      <IconButton
        icon={<Icon />}
        variant="primary"
        size={size}
        hitSlop={hitSlop}
        onPress={onPress}
        accessibilityLabel={text}
        testID={testID}
      />
    );
  }
  return (
    <Button
      icon={props.showIcon ? Icon : undefined}
      variant={variant}
      size={size}
      fullWidth={fullWidth}
      hitSlop={hitSlop}
      onPress={onPress}
      // A discount that has just loaded changes the label, not what a tap opens.
      meaning={kind}
      testID={testID}
    >
      {percent === undefined
        ? text
        : formatMessage(kind === 'gift' ? promoLabels.gift : promoLabels.subscribe, { percent })}
    </Button>
  );
}

function useCommercePress(props: CommerceButtonProps): () => void {
  const track = useTrack();
  return () => {
    const commerceSessionId = generateCommerceSessionId();
    trackPress(track, props, commerceSessionId);
    props.onOpenPanel?.(commerceSessionId);
  };
}

const SUBSCRIPTION = {
  subScreen: 'video_player',
  source: MobileCommerceSource.Theatre,
  productType: MobileCommerceProductType.Subscription,
};
const GIFT = {
  subScreen: undefined,
  source: MobileCommerceSource.TheatreGift,
  productType: MobileCommerceProductType.CommunityGift,
};

function trackPress(track: AnalyticsClient['track'], props: CommerceButtonProps, sessionId: string): void {
  const { kind, channelId, channelLogin, isSubscribed, analyticsSurface: surface } = props;
  const { itemName } = LOOKS[kind];
  const isGift = kind === 'gift';
  const { subScreen, source, productType } = isGift ? GIFT : SUBSCRIPTION;
  trackTheatreUiInteraction(track, {
    subScreen,
    itemName: surface ? `${itemName}_${surface}` : itemName,
  });
  trackMobileSubscribeButton(track, {
    ...props.subscriberContext,
    action: subEventActionOf(kind, isSubscribed),
    channelLogin,
    channelId,
    isSubscribed: isGift || isSubscribed,
    subLocation: SubLocation.TheatreMode,
    mobileCommerceSessionId: sessionId,
  });
  trackMobileCommerceStart(track, {
    commerceSessionId: sessionId,
    source: surface ? source : MobileCommerceSource.ChatHeader,
    productType,
    channelId,
    isSubscribed,
    chatMode: props.chatMode,
  });
}

function subEventActionOf(kind: CommerceButtonProps['kind'], isSubscribed: boolean): SubEventAction {
  if (kind === 'gift') return SubEventAction.GiftASub;
  return kind === 'subscribe' && isSubscribed ? SubEventAction.ClickManage : SubEventAction.OpenSubMenu;
}
