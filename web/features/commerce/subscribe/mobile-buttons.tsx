/*
 * Draws subscribe buttons for mobile pages, all through `IntentButton`, which turns an intent into
 * an icon and a label. `MobileSubscribeButton` derives the intent and leaves the click to its
 * caller. `LegacyMWebSubscribeButton` also builds a click record, which `handleSubscribeClick`
 * tracks and, outside the experiment, follows to the checkout.
 */
import { Button, type ButtonProps } from '#web/core-ui/buttons';
import { pageTracking, useComponentLatency } from '#web/platform';
import { INTENTS, intentOf, type SubscribeIntent, showSubscriptionCheckout } from './intents';

interface LookProps extends Pick<ButtonProps, 'size' | 'variant' | 'dropdown'> {
  fullWidthButton?: boolean;
  noIcon?: boolean;
  iconOnly?: boolean;
  onClick?(): void;
}

interface IntentButtonProps extends LookProps {
  intent: SubscribeIntent;
  overrideText?: string;
}

/** The look that all subscribe buttons share. */
export function IntentButton({
  intent,
  overrideText,
  fullWidthButton,
  noIcon,
  iconOnly,
  size = 'default',
  variant = 'secondary',
  dropdown,
  onClick,
}: IntentButtonProps) {
  // An empty `overrideText` falls back to the intent's label too. The label also serves as
  // `aria-label`, so an icon-only button keeps an accessible name.
  const label = overrideText || INTENTS[intent].label();
  return (
    <Button
      {...{ size, variant, dropdown, onClick }}
      icon={noIcon ? undefined : INTENTS[intent].icon}
      fullWidth={fullWidthButton}
      aria-label={label}
    >
      {iconOnly ? undefined : label}
    </Button>
  );
}

interface MobileSubscribeButtonProps extends Omit<IntentButtonProps, 'intent'> {
  isGifting?: boolean;
  isSubscribed?: boolean;
}

/** A subscribe button that only shows the state; the caller handles the click. */
export function MobileSubscribeButton({ isGifting, isSubscribed, ...props }: MobileSubscribeButtonProps) {
  useComponentLatency('MobileSubscribeButton', { autoReportInteractive: true });
  return <IntentButton {...props} intent={intentOf({ isGifting, isSubscribed })} />;
}

interface LegacyButtonProps extends LookProps {
  displayName: string;
  interactionMedium: string;
  isSubscribed?: boolean;
  /** While true, the button never shows as a gift button, and leaves the routing to `onClick`. */
  useExperimentRender?: boolean;
  forceGift?: boolean;
}

interface SubscribeClick
  extends Pick<
    LegacyButtonProps,
    'displayName' | 'forceGift' | 'isSubscribed' | 'interactionMedium' | 'onClick'
  > {
  trackingEvent: string;
  useExperimentBehavior: boolean;
}

/**
 * Tracking and `onClick` come before the checkout, because the checkout navigates away from the
 * page.
 */
function handleSubscribeClick(click: SubscribeClick): void {
  const { displayName, forceGift = false, isSubscribed = false } = click;
  pageTracking.track('subscribe_button', {
    action: click.trackingEvent,
    channel: displayName,
    medium: click.interactionMedium,
    is_gift: forceGift,
    is_subscribed: isSubscribed,
  });
  click.onClick?.();
  // Past this point the experiment is off, so the intent worked out below from `forceGift` equals
  // the one the button showed.
  if (click.useExperimentBehavior) return;
  showSubscriptionCheckout(
    { login: displayName.toLowerCase() },
    intentOf({ isGifting: forceGift, isSubscribed }),
  );
}

/** The older mobile button, which also tracks and routes its click. */
export function LegacyMWebSubscribeButton({
  displayName,
  interactionMedium,
  isSubscribed,
  useExperimentRender = true,
  forceGift,
  onClick,
  ...look
}: LegacyButtonProps) {
  // With the experiment on, which is the default, a forced gift still shows 'Subscribe' or
  // 'Subscribed' and tracks that event. With it off, `forceGift` gives 'Gift a Sub'.
  const intent = intentOf({ isGifting: forceGift && !useExperimentRender, isSubscribed });
  const click = {
    ...{ displayName, forceGift, isSubscribed, interactionMedium, onClick },
    trackingEvent: INTENTS[intent].trackingEvent,
    useExperimentBehavior: useExperimentRender,
  };
  // `onClick` was taken out of `look` and travels inside `click`, so the caller's handler runs
  // once, from `handleSubscribeClick`.
  return <IntentButton {...look} intent={intent} onClick={() => handleSubscribeClick(click)} />;
}
