import { type TheatreChannel, useChannel } from '#app/theatre-session';
import { GiftButton, SubscribeButton, useSupportAnalytics, useSupportPanels } from '../../../metadata';
import type { SupportButtonState } from '../../../state';

/** How the viewer can help a goal; null when there is no way. */
export function resolveCorvaleCreatorGoalCta(state: SupportButtonState): 'subscribe' | 'gift' | null {
  if (!state.hasSubscriptionProducts || state.isCreator) return null;
  if (!state.isSubscribed) return 'subscribe';
  return state.acceptsGift === true ? 'gift' : null;
}

interface CallToActionProps {
  kind: 'subscribe' | 'gift';
  channel: TheatreChannel;
  runAfterClose(action: () => void): void;
  testID: string;
}

export function CorvaleCreatorGoalCallToAction(props: CallToActionProps) {
  const { kind, channel, runAfterClose, testID } = props;
  const { viewer } = useChannel();
  const { onOpenGift, onOpenSubscribe } = useSupportPanels({ openPanel: runAfterClose });
  const isGift = kind === 'gift';
  const Button = isGift ? GiftButton : SubscribeButton;
  return (
    <Button
      variant="primary"
      size="default"
      channelId={channel.id}
      channelLogin={channel.login ?? undefined}
      isSubscribed={isGift}
      currentUserID={viewer.id}
      {...useSupportAnalytics()}
      onOpenPanel={isGift ? onOpenGift : onOpenSubscribe}
      testID={`${testID}-${kind}`}
    />
  );
}
