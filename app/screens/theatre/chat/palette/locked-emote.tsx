import { useEffect } from 'react';
import { useSellsTier } from '#app/commerce/subscriptions/tiers';
import type { EmoteOffer } from '#app/emotes';
import { EmoteUnlockView } from '#app/emotes/picker';
import { useOverlayFollowAction } from '#app/follow/button';
import { useChannel, useChatHandle, useTheatreSubscribe } from '#app/theatre-session';
import { useChatInputData } from '../input-data';
import { useEmoteRender } from '../room';

interface LockedEmoteProps {
  emoteId: string;
  onBack(): void;
  onOpenKeyboard(): void;
}

/** The unlock view of a locked emote, with the channel's way to follow, subscribe or cheer. */
export function LockedEmote({ emoteId, onBack, onOpenKeyboard }: LockedEmoteProps) {
  const { id: channelId, displayName: channelDisplayName, isLive, requireLogin } = useChannel();
  const chat = useChatHandle();
  const follow = useOverlayFollowAction({
    channelId,
    channelDisplayName,
    isLive,
    followSource: 'emote_picker',
    uiInteractionItemName: null,
    onRequireLogin: requireLogin,
  });
  const { canBuyNextTier, openSubscribePanelAtTier } = useTheatreSubscribe();
  const render = useEmoteRender();
  const { offer, zibsEnabled, cheerMinimum, refreshEmoteOffers } = useChatInputData((data) => ({
    offer: data.emoteOffers.find(({ emotes }) => emotes.some(({ id }) => id === emoteId)),
    zibsEnabled: data.zibsEnabled,
    cheerMinimum: Math.max(data.cheerMinimums.cheerMinimumZibs, data.cheerMinimums.emoteMinimumZibs),
    refreshEmoteOffers: data.refreshEmoteOffers,
  }));
  const sellsTier = useSellsTier(offer?.kind === 'subscribe' ? offer.tier : null);
  // The viewer may have cheered since the offers were fetched.
  const isForZibs = offer?.kind === 'zibs';
  useEffect(() => {
    if (isForZibs) refreshEmoteOffers();
  }, [isForZibs, refreshEmoteOffers]);
  if (!offer || !channelId) return null;

  function actionOf(offer: EmoteOffer): (() => void) | undefined {
    switch (offer.kind) {
      case 'follow':
        return follow;
      case 'subscribe':
        if (!canBuyNextTier || !sellsTier) return;
        return () => {
          chat.closeTray();
          openSubscribePanelAtTier(offer.tier);
        };
      case 'zibs':
        if (!zibsEnabled) return;
        return () => {
          chat.insertText(`Cheer${Math.max(offer.zibsToGo, cheerMinimum)} `);
          onOpenKeyboard();
        };
    }
  }
  return (
    <EmoteUnlockView
      emoteId={emoteId}
      offer={offer}
      render={render}
      onUnlock={actionOf(offer)}
      onBack={onBack}
    />
  );
}
