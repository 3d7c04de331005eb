/*
 * Decides whether a channel's subscribe button shows, in which form, and where a press leads. The
 * query's answer and the props yield the products and an intent, and from these follow the
 * visibility, the Aurix offer and the look. Effects report visibility and loading to the parent,
 * even while nothing is drawn. A press hands the same intent and products to `handlePress`, which
 * acts through callbacks in the props.
 */
import { useQuery } from '@apollo/client/react';
import { useEffect, useEffectEvent } from 'react';
import { noop } from '#app/platform';
import { Button, type ButtonType } from '#web/core-ui/buttons';
import { OverlayRegion, TextElement } from '#web/core-ui/layout';
import { formatMessage, type PageLayout, type PageUser, pageTracking } from '#web/platform';
import { INTENTS, intentOf, type SubscribeIntent } from './intents';
import { IntentButton } from './mobile-buttons';
import { SUBSCRIBE_BUTTON_QUERY } from './queries';
import type { SubscriptionProduct, SupportContent } from './support-store';

const OWNER = { _: 'SubscribeButton' };

export interface SubscribeButtonProps {
  channelLogin: string;
  /** Where the button stands, for analytics. */
  subLocation?: string;
  isLive?: boolean;
  /** Products to offer after the channel's own. */
  extraSubscriptionProducts?: readonly SubscriptionProduct[];
  /** Whether a press goes straight to the website's checkout. */
  useSubsLandingPage?: boolean;
  allowPromotionalCallout?: boolean;
  iconOnly?: boolean;
  /** Shows the icon beside the label too. */
  forceIcon?: boolean;
  overlayButton?: boolean;
  subscribedButtonType?: ButtonType;
  unsubscribedButtonType?: ButtonType;
  hideDropdownArrow?: boolean;
  hideManageButton?: boolean;
  hideSubscribeButton?: boolean;
  forceGiftingButton?: boolean;
  /**
   * Runs once the query has settled, which includes failure and a channel that sells nothing.
   */
  onLoad?(): void;
  onAurixButtonVisibilityChange?(isVisible: boolean): void;
  onSubscribeButtonVisibilityChange?(isVisible: boolean): void;
}

interface BodyProps extends SubscribeButtonProps, PageLayout {
  sessionUser: PageUser | null;
  isSupportPanelOpen: boolean;
  /**
   * The view that the support panel shows; compared with the button's own intent to tell a second
   * press from a change of view.
   */
  currentView?: SubscribeIntent;
  isModViewEnabled: boolean;
  hasSubdsubs: boolean;
  hasCsponCampaign: boolean;
  reportCustomLatency(): void;
  showLoginModal(): void;
  showSubscriptionModal(content: SupportContent): void;
  showSubscriptionCheckout(target: { login: string }, intent: SubscribeIntent): void;
  openSupportPanel(content: SupportContent): void;
  closeSupportPanel(): void;
}

/**
 * Reports once on mount, even when the value is false, and again whenever it changes.
 */
function useReportVisibility(isVisible: boolean, onChange: (isVisible: boolean) => void = noop): void {
  // The effect event reaches the latest callback without being a dependency, so a parent that
  // passes a new function on each render causes no repeated reports.
  const report = useEffectEvent(onChange);
  useEffect(() => void report(isVisible), [isVisible]);
}

/**
 * The panel needs an open right column, and theater, squad and mod view each rule it out.
 * Otherwise the press opens the modal.
 */
const hasRoomForPanel = (props: BodyProps) =>
  props.isRightColumnOpen &&
  !props.isTheaterModeEnabled &&
  !props.isSquadModeEnabled &&
  !props.isModViewEnabled;

/** Tracks a press, then opens the sign-in, the checkout, the support panel or the modal. */
function handlePress(props: BodyProps, content: SupportContent): void {
  const { view } = content;
  pageTracking.track('subscribe_button', {
    action: INTENTS[view].trackingEvent,
    channel: props.channelLogin,
    medium: props.subLocation,
    is_live: props.isLive,
    is_side_nav_open: props.isSideNavOpen,
    has_sponsor: props.hasCsponCampaign,
  });
  // The order matters: a signed-out viewer is asked to sign in before any checkout or panel. With
  // room for the panel, a press for the view already open closes it, while a press for another
  // view, such as 'gift' over 'subscribe', replaces the content.
  if (!props.sessionUser) props.showLoginModal();
  else if (props.useSubsLandingPage) props.showSubscriptionCheckout({ login: props.channelLogin }, view);
  else if (!hasRoomForPanel(props)) props.showSubscriptionModal(content);
  else if (props.isSupportPanelOpen && props.currentView === view) props.closeSupportPanel();
  else props.openSupportPanel(content);
}

/** Renders nothing until the channel is known to sell subscriptions. */
export function SubscribeButtonBody(props: BodyProps) {
  const { channelLogin, iconOnly, extraSubscriptionProducts = [] } = props;
  const { data, loading, error, refetch } = useQuery(SUBSCRIBE_BUTTON_QUERY, {
    variables: { login: channelLogin },
  });
  const channel = data?.user;
  // The server's list may be missing or hold nulls, which are dropped. Extra products come last
  // and can make the button visible for a channel that has none of its own.
  const products = [
    ...(channel?.subscriptionProducts ?? []).filter((product) => product !== null),
    ...extraSubscriptionProducts,
  ];
  const isSubscribed = Boolean(channel?.self?.subscriptionBenefit);
  const intent = intentOf({ isGifting: props.forceGiftingButton, isSubscribed });
  // A gift button can't be hidden by these props. An unset prop is undefined, which counts as not
  // hidden.
  const isHidden = { gift: false, manage: props.hideManageButton, subscribe: props.hideSubscribeButton }[
    intent
  ];
  const isVisible = Boolean(channel) && products.length > 0 && !isHidden;
  // `hasAurix` is missing while loading and for a signed-out viewer; comparing with true keeps the
  // result a real boolean for the report below.
  const offersAurix =
    isVisible && intent === 'subscribe' && !iconOnly && data?.currentUser?.hasAurix === true;

  useReportVisibility(isVisible, props.onSubscribeButtonVisibilityChange);
  useReportVisibility(offersAurix, props.onAurixButtonVisibilityChange);
  const onLoaded = useEffectEvent(() => {
    props.reportCustomLatency();
    props.onLoad?.();
  });
  // Depends on `loading` alone, so ordinary rerenders don't report the latency again. The effects
  // stand above the early returns because hooks must run in the same order on every render.
  useEffect(() => {
    if (!loading) onLoaded();
  }, [loading]);

  // An error that still comes with a channel leaves the button in use. The retry swallows its own
  // rejection, which would otherwise go unhandled; a repeated failure shows through `error`.
  if (error && !channel) {
    return (
      <Button variant="secondary" onClick={() => refetch().catch(noop)}>
        {formatMessage("Subscriptions didn't load. Try again", OWNER)}
      </Button>
    );
  }
  if (!isVisible) return null;

  // The login stands in for a missing display name, so the panel and modal titles have a name to
  // show.
  const onClick = () =>
    handlePress(props, { view: intent, displayName: channel?.displayName ?? channelLogin, products });
  // An unset `subscribedButtonType` falls to `IntentButton`'s 'secondary', whereas an unsubscribed
  // viewer gets 'primary'. A labelled button drops its icon unless `forceIcon` is set, and an
  // icon-only one keeps it. The Aurix button shares `onClick`, so both lead to the same place.
  return (
    <OverlayRegion
      overlay={props.overlayButton ?? false}
      display="flex"
      flexWrap="wrap"
      alignItems="center"
      gap={1}
    >
      <IntentButton
        intent={intent}
        variant={isSubscribed ? props.subscribedButtonType : (props.unsubscribedButtonType ?? 'primary')}
        iconOnly={iconOnly}
        noIcon={!iconOnly && !props.forceIcon}
        dropdown={!iconOnly && !props.hideDropdownArrow}
        onClick={onClick}
      />
      {offersAurix && (
        <IntentButton
          intent={intent}
          noIcon
          overrideText={formatMessage('Subscribe with Aurix', OWNER)}
          onClick={onClick}
        />
      )}
      {props.allowPromotionalCallout && props.hasCsponCampaign && (
        <TextElement color="alt-2" fontSize="font-size-7">
          {props.hasSubdsubs
            ? formatMessage('A sponsor pays part of the price.', OWNER)
            : formatMessage('A sponsor matches gifted subs.', OWNER)}
        </TextElement>
      )}
    </OverlayRegion>
  );
}
