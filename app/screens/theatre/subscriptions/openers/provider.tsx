import { type ReactNode, useMemo } from 'react';
import { useLatestRef } from '#app/platform';
import { type MobileCommerceChatMode, MobileCommerceSource } from '#app/telemetry';
import {
  type GiftTarget,
  type SupportContext,
  type SupportMode,
  type TheatreGift,
  TheatreGiftContext,
  type TheatreSubscribe,
  TheatreSubscribeContext,
  useTheatreStoreApi,
} from '#app/theatre-session';
import { resolveCommerceChatMode } from '../../layout';
import { type SupportButtonState, useLiveTheatre } from '../../state';

/** The context of an opener that has started a session; null for anything else, such as a press event. */
export const resolveSupportPanelOpenContext = (source: MobileCommerceSource, commerceSessionId: unknown) =>
  typeof commerceSessionId === 'string' && commerceSessionId ? { source, commerceSessionId } : null;

interface SupportOpenersProviderProps {
  /** Without `isUpgradeEligible`, the support panel finds out. */
  state: Pick<SupportButtonState, 'hasSubscriptionProducts' | 'acceptsGift' | 'isCreator' | 'isSubscribed'> &
    Partial<Pick<SupportButtonState, 'isUpgradeEligible'>>;
  chatMode: MobileCommerceChatMode;
  /** Opens the support panel. Must be stable, like `setGiftTarget`. */
  openSupport(mode: SupportMode, context: SupportContext): void;
  setGiftTarget(target: GiftTarget): void;
  children?: ReactNode;
}

/** Opens the support sheets through the live theatre's store. */
export function TheatreSupportProvider({ children }: { children?: ReactNode }) {
  const { openSupport, setGiftTarget } = useTheatreStoreApi().getState();
  const { supportButtonState } = useLiveTheatre('viewer');
  const { stageMode, layout } = useLiveTheatre('layout');
  return (
    <SupportOpenersProvider
      state={supportButtonState}
      chatMode={resolveCommerceChatMode(stageMode, layout.isOneChatExpanded)}
      openSupport={openSupport}
      setGiftTarget={setGiftTarget}
    >
      {children}
    </SupportOpenersProvider>
  );
}

/** Feeds `useTheatreSubscribe` and `useTheatreGift`. Their openers are stable. */
export function SupportOpenersProvider(props: SupportOpenersProviderProps) {
  const { state, chatMode, openSupport, setGiftTarget, children } = props;
  const latestChatMode = useLatestRef(chatMode);
  const openers = useMemo(() => {
    const open = (mode: SupportMode, context: SupportContext | null) =>
      openSupport(mode, { ...context, chatMode: latestChatMode.current });
    const subscribe: Omit<TheatreSubscribe, 'canSubscribe' | 'isSubscribed' | 'canBuyNextTier'> = {
      openSubscribePanel: (sessionId, source = MobileCommerceSource.Theatre) =>
        open('subscribe', resolveSupportPanelOpenContext(source, sessionId)),
      openSubscribePanelAtTier: (initialTier) => open('subscribe', { initialTier }),
    };
    const gift: Omit<TheatreGift, 'canGift'> = {
      openGiftSheet: (target) => setGiftTarget({ ...target, chatMode: latestChatMode.current }),
      openCommunityGift: (source, sessionId) =>
        open('gift', resolveSupportPanelOpenContext(source, sessionId) ?? { source }),
      openSubscribe: () => open('subscribe', null),
    };
    return { subscribe, gift };
  }, [openSupport, setGiftTarget, latestChatMode]);

  const { hasSubscriptionProducts, acceptsGift: canGift = false, isCreator, isSubscribed } = state;
  const canSubscribe = hasSubscriptionProducts && !isCreator;
  const canBuyNextTier = canSubscribe && (!isSubscribed || state.isUpgradeEligible !== false);
  const subscribe = useMemo(
    () => ({ ...openers.subscribe, canSubscribe, isSubscribed, canBuyNextTier }),
    [openers, canSubscribe, isSubscribed, canBuyNextTier],
  );
  const gift = useMemo(() => ({ ...openers.gift, canGift }), [openers, canGift]);
  return (
    <TheatreSubscribeContext value={subscribe}>
      <TheatreGiftContext value={gift}>{children}</TheatreGiftContext>
    </TheatreSubscribeContext>
  );
}
