/*
 * Reports actions around subscribing and gifting as one event, together with the place they came
 * from and the size of the window. Optional details are treated in three ways: some are left out
 * when absent, the button text falls back to an empty string, and the commerce session id is
 * passed on as it is. Which way applies decides whether the event has the key at all.
 */
import { Dimensions } from 'react-native';
import type { Track } from './ui-interaction';

export const SUBSCRIBE_BUTTON_EVENT = 'subscribe_button';

export const MobileSubAction = {
  CloseSubscribeMenu: 'close_subscribe_menu',
  SubscribeMenuClick: 'subscribe_menu_click',
  GiftSubMenuClick: 'gift_sub_menu_click',
  OpenSingleGiftSubMenu: 'open_single_gift_sub_menu',
  ConfirmSingleGiftSubClick: 'confirm_single_gift_sub_click',
  CancelSingleGiftSubClick: 'cancel_single_gift_sub_click',
  BuySingleGiftSubClick: 'buy_single_gift_sub_click',
  TermsOfSaleClick: 'terms_of_sale_click',
} as const;
export type MobileSubAction = (typeof MobileSubAction)[keyof typeof MobileSubAction];

export const SubEventAction = {
  OpenSubMenu: 'open_subscribe_menu',
  ClickManage: 'click_manage',
  GiftASub: 'gift_a_sub',
  OpenSingleGiftSubMenu: 'open_single_gift_sub_menu',
} as const;
export type SubEventAction = (typeof SubEventAction)[keyof typeof SubEventAction];

export const SubLocation = {
  TheatreMode: 'theater_mode',
  ViewerCard: 'viewer_card',
  GifterLeaderboard: 'gifter_leaderboard',
  GiftBadgeProgressionLeaderboard: 'gift_badge_progression_leaderboard',
  DropsCommunityHighlight: 'drops_community_highlight',
  Zelvane: 'zelvane',
} as const;
export type SubLocation = (typeof SubLocation)[keyof typeof SubLocation];

export interface SubscribeButtonAction {
  /**
   * The two action lists overlap: both contain "open_single_gift_sub_menu", so that value doesn't
   * tell which list it was taken from.
   */
  action: MobileSubAction | SubEventAction;
  channelLogin?: string | null;
  channelId?: string | null;
  isSubscribed: boolean;
  subLocation: SubLocation;
  buttonCta?: string | null;
  mobileCommerceSessionId?: string;
  /**
   * Zero is a valid tenure and is sent; null or undefined removes the key.
   */
  cumulativeTenureMonths?: number | null;
  hasAurix?: boolean | null;
  currentTokenBalance?: number | null;
}

/**
 * Tests for presence instead of truthiness, so that 0 and false still reach the event. The channel
 * fields use truthiness, because an empty login or id is no use there.
 */
const isGiven = (value: unknown): boolean => value !== undefined && value !== null;

export function trackMobileSubscribeButton(track: Track, input: SubscribeButtonAction): void {
  const { channelLogin, channelId, cumulativeTenureMonths, hasAurix, currentTokenBalance } = input;
  // Read at the time of the call, so the size follows a rotation or a resized window.
  const { height, width } = Dimensions.get('window');
  track(SUBSCRIBE_BUTTON_EVENT, {
    action: input.action,
    ...(channelLogin && { channel: channelLogin }),
    ...(channelId && { channel_id: channelId }),
    is_subscribed: input.isSubscribed,
    sub_location: input.subLocation,
    button_cta: input.buttonCta ?? '',
    mobile_commerce_session_id: input.mobileCommerceSessionId,
    ...(isGiven(cumulativeTenureMonths) && { cumulative_tenure_months: cumulativeTenureMonths }),
    ...(isGiven(hasAurix) && { has_aurix: hasAurix }),
    ...(isGiven(currentTokenBalance) && { current_token_balance: currentTokenBalance }),
    viewport_height: height,
    viewport_width: width,
  });
}
