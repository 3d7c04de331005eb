import { useState } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages, useDeferUntilClosed, useSnackbar } from '#app/components';
import {
  CollectionOpenSource,
  EmoteChestFunnelAction,
  EmoteChestFunnelStep,
  trackEmoteChestFunnel,
  useLegendaryEmoteCollection,
  useShareChestResults,
} from '#app/emotes/chests';
import { useOrientation } from '#app/host';
import { noop, useTrack } from '#app/platform';
import { MobileCommerceSource } from '#app/telemetry';
import {
  useChannel,
  useChatHandle,
  useHasComposer,
  useTheatreGift,
  useTheatreSelector,
  useTheatreStoreApi,
} from '#app/theatre-session';
import { useEmoteRender } from '../../chat/room';
import { LegendaryEmotesSheet } from './collection-sheet';
import { ClaimedEmotesSheet } from './summary-sheet';

const messages = defineMessages({
  shared: { id: 'ClaimedEmotesSheet.shared', defaultMessage: 'Shared in chat.' },
});

/** The theatre's collection sheet. A tap on an owned emote closes it and appends the emote to the draft. */
export function TheatreLegendaryEmotesSheet() {
  const chat = useChatHandle();
  const hasComposer = useHasComposer();
  const render = useEmoteRender();
  const { isLandscape } = useOrientation();
  const { collection, loading, failed, refetch } = useLegendaryEmoteCollection({
    channelID: useChannel().id,
  });
  const isOpen = useTheatreSelector((state) => state.legendaryEmotesOpen);
  const setOpen = useTheatreSelector((state) => state.setLegendaryEmotesOpen);
  const onClose = () => setOpen(false);
  // The insertion may focus the composer, which a sheet on top of it would prevent.
  const { deferUntilClosed, onClosed } = useDeferUntilClosed({ show: isOpen, onClose });
  return (
    <LegendaryEmotesSheet
      visible={isOpen}
      onClose={onClose}
      onClosed={onClosed}
      collection={collection}
      loading={loading}
      failed={failed}
      onRetry={() => refetch()?.catch(noop)}
      render={render}
      onSelectEmote={
        hasComposer ? ({ token }) => deferUntilClosed(() => chat.insertText(`${token} `)) : undefined
      }
      isLandscape={isLandscape}
    />
  );
}

/** Shows the store's `claimedEmoteSummary`, and leads on to the collection, to chat or to gifting. */
export function TheatreClaimedEmotesSheet() {
  const { formatMessage } = useIntl();
  const track = useTrack();
  const { addSnackbar } = useSnackbar();
  const { shareChestResults } = useShareChestResults();
  const { canGift, openCommunityGift } = useTheatreGift();
  const channelID = useChannel().id;
  const render = useEmoteRender();
  const store = useTheatreStoreApi();
  const current = useTheatreSelector((state) => state.claimedEmoteSummary);
  // The last summary stays rendered while the sheet slides away.
  const [summary, setSummary] = useState(current);
  if (current && current !== summary) setSummary(current);
  const onClose = () => store.getState().setClaimedEmoteSummary(null);
  const { deferUntilClosed, onClosed } = useDeferUntilClosed({ show: current !== null, onClose });
  if (!summary) return null;
  const { shareTokenID, claimed } = summary;
  const [rarest] = claimed;

  function viewAll(): void {
    const { openLegendaryEmotes, chestOpenSessionID } = store.getState();
    const source = CollectionOpenSource.EmoteChest;
    openLegendaryEmotes({
      source,
      sourceLocation: source,
      ...(chestOpenSessionID && { chestOpenSessionID }),
    });
  }

  async function share(): Promise<void> {
    if (!channelID || !shareTokenID || !rarest) return;
    const { chestOpenSessionID, chestOpenSessionMeta: meta } = store.getState();
    if (chestOpenSessionID && meta) {
      trackEmoteChestFunnel(
        track,
        { channelID, chestOpenSessionID, meta },
        EmoteChestFunnelStep.Share,
        EmoteChestFunnelAction.Click,
        { emoteID: rarest.emoteID, emoteCode: rarest.token },
      );
    }
    // The sheet covers the line that appears in chat.
    if (await shareChestResults(channelID, shareTokenID))
      addSnackbar({ type: 'success', message: formatMessage(messages.shared) });
  }

  const giftSub = () => deferUntilClosed(() => openCommunityGift(MobileCommerceSource.TheatreGift));
  return (
    <ClaimedEmotesSheet
      visible={current !== null}
      onClose={onClose}
      onClosed={onClosed}
      summary={summary}
      render={render}
      shareable={Boolean(shareTokenID && rarest)}
      onViewAll={() => deferUntilClosed(viewAll)}
      onShare={share}
      onGiftSub={canGift ? giftSub : undefined}
    />
  );
}
