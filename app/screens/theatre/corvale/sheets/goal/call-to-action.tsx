import type { TheatreChannel } from '#app/theatre-session';
import { GiftButton, SubscribeButton, type SupportButtonState } from '../../../metadata';
import type { CorvaleSupportInputs } from '../../identity';

/** How the viewer can help a goal; null when there is no way. */
export function resolveCorvaleCreatorGoalCta(state: SupportButtonState): 'subscribe' | 'gift' | null {
  if (!state.hasSubscriptionProducts || state.isCreator) return null;
  if (!state.isSubscribed) return 'subscribe';
  return state.acceptsGift === true ? 'gift' : null;
}

interface CallToActionProps {
  kind: 'subscribe' | 'gift';
  channel: TheatreChannel;
  support: CorvaleSupportInputs;
  runAfterClose(action: () => void): void;
  testID: string;
}

export function CorvaleCreatorGoalCallToAction(props: CallToActionProps) {
  const { kind, channel, support, runAfterClose, testID } = props;
  const isGift = kind === 'gift';
  const Button = isGift ? GiftButton : SubscribeButton;
  const openPanel = isGift ? support.onOpenGift : support.onOpenSubscribe;
  return (
    <Button
      variant="primary"
      size="default"
      channelId={channel.id}
      channelLogin={channel.login ?? undefined}
      isSubscribed={isGift}
      currentUserID={support.currentUserID}
      chatMode={support.chatMode}
      subscriberContext={support.subscriberContext}
      onOpenPanel={(commerceSessionId) => runAfterClose(() => openPanel?.(commerceSessionId))}
      testID={`${testID}-${kind}`}
    />
  );
}
