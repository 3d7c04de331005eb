import { type ReactNode, useMemo } from 'react';
import { useLatestRef } from '#app/platform';
import { type MobileCommerceChatMode, MobileCommerceSource } from '#app/telemetry';
import {
  type SupportContext,
  type SupportMode,
  type TheatreGift,
  TheatreGiftContext,
  type TheatreSubscribe,
  TheatreSubscribeContext,
  useTheatreStoreApi,
} from '#app/theatre-session';
import type { SupportButtonState } from '../../metadata';

/** The context of an opener that has started a session; null for anything else, such as a press event. */
export const resolveSupportPanelOpenContext = (source: MobileCommerceSource, commerceSessionId: unknown) =>
  typeof commerceSessionId === 'string' && commerceSessionId ? { source, commerceSessionId } : null;

interface TheatreSupportProviderProps {
  state: SupportButtonState;
  chatMode: MobileCommerceChatMode;
  children: ReactNode;
}

/** Feeds `useTheatreSubscribe` and `useTheatreGift`. Their openers are stable. */
export function TheatreSupportProvider({ state, chatMode, children }: TheatreSupportProviderProps) {
  const store = useTheatreStoreApi();
  const latestChatMode = useLatestRef(chatMode);
  const openers = useMemo(() => {
    const open = (mode: SupportMode, context: SupportContext | null) =>
      store.getState().openSupport(mode, { ...context, chatMode: latestChatMode.current });
    const subscribe: Omit<TheatreSubscribe, 'canSubscribe' | 'isSubscribed'> = {
      openSubscribePanel: (sessionId, source = MobileCommerceSource.Theatre) =>
        open('subscribe', resolveSupportPanelOpenContext(source, sessionId)),
      openSubscribePanelAtTier: (initialTier) => open('subscribe', { initialTier }),
    };
    const gift: Omit<TheatreGift, 'canGift'> = {
      openGiftSheet: (target) =>
        store.getState().setGiftTarget({ ...target, chatMode: latestChatMode.current }),
      openCommunityGift: (source, sessionId) =>
        open('gift', resolveSupportPanelOpenContext(source, sessionId) ?? { source }),
      openSubscribe: () => open('subscribe', null),
    };
    return { subscribe, gift };
  }, [store, latestChatMode]);

  const { hasSubscriptionProducts: canGift, isCreator, isSubscribed } = state;
  const canSubscribe = canGift && !isCreator;
  const subscribe = useMemo(
    () => ({ ...openers.subscribe, canSubscribe, isSubscribed }),
    [openers, canSubscribe, isSubscribed],
  );
  const gift = useMemo(() => ({ ...openers.gift, canGift }), [openers, canGift]);
  return (
    <TheatreSubscribeContext value={subscribe}>
      <TheatreGiftContext value={gift}>{children}</TheatreGiftContext>
    </TheatreSubscribeContext>
  );
}
