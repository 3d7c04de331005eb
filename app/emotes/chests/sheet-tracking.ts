import { useEffect } from 'react';
import { type AnalyticsClient, getUniqueID, useLatestRef, useTrack } from '#app/platform';
import {
  type ChestSessionMeta,
  type ClaimedEmoteSummary,
  type CollectionTelemetrySession,
  type TheatreState,
  useMaybeTheatreStoreApi,
} from '#app/theatre-session';
import type { LegendaryCollection } from './collection';
import {
  CollectionOpenSource,
  EmoteChestFunnelAction,
  EmoteChestFunnelStep,
  EmoteCollectionAction,
  trackEmoteChestFunnel,
  trackEmoteChestOpenSummary,
  trackEmoteCollectionClient,
} from './events';

const DEFAULT_META: ChestSessionMeta = { chestCount: 1, openMode: 'single', chestType: 'free' };

interface SheetTrackingOptions {
  channelID: string | undefined;
  collection: LegendaryCollection | undefined;
}

type Inputs = SheetTrackingOptions & { track: AnalyticsClient['track'] };

const toSource = (source: string | undefined): CollectionOpenSource =>
  Object.values(CollectionOpenSource).find((known) => known === source) ?? CollectionOpenSource.EmotePicker;

function trackSummary(state: TheatreState, summary: ClaimedEmoteSummary, { track, channelID }: Inputs): void {
  const session = { channelID, chestOpenSessionID: state.chestOpenSessionID ?? '' };
  const funnel = { ...session, meta: state.chestOpenSessionMeta ?? DEFAULT_META };
  trackEmoteChestFunnel(track, funnel, EmoteChestFunnelStep.Summary, EmoteChestFunnelAction.Impression);
  for (const { emoteID, token, tier } of summary.claimed) {
    const emote = { emoteID, emoteCode: token, tier };
    trackEmoteChestOpenSummary(track, { ...session, dupeCount: summary.duplicateCount, emote });
  }
}

function trackCollection(
  action: EmoteCollectionAction,
  { sessionID, source, ...session }: CollectionTelemetrySession,
  { track, channelID, collection }: Inputs,
): void {
  trackEmoteCollectionClient(track, {
    ...session,
    action,
    channelID,
    source: toSource(source),
    collectionSessionID: sessionID,
    progress: { unlocked: collection?.ownedCount ?? 0, total: collection?.totalCount ?? 0 },
  });
}

function startCollectionSession(state: TheatreState, inputs: Inputs): void {
  const context = state.legendaryEmotesOpenContext;
  const source = toSource(context?.source);
  const chestOpenSessionID = context?.chestOpenSessionID;
  const session = {
    sessionID: getUniqueID(),
    source,
    sourceLocation: context?.sourceLocation ?? source,
    ...(chestOpenSessionID && { chestOpenSessionID }),
  };
  state.setCollectionTelemetrySession(session);
  trackCollection(EmoteCollectionAction.Open, session, inputs);
  if (!chestOpenSessionID) return;
  trackEmoteChestFunnel(
    inputs.track,
    { channelID: inputs.channelID, chestOpenSessionID, meta: state.chestOpenSessionMeta ?? DEFAULT_META },
    EmoteChestFunnelStep.ViewCollection,
    EmoteChestFunnelAction.Click,
  );
}

/** Reports the claimed-emotes and collection sheets from the theatre's store, whoever opens them. */
export function useEmoteLevelingSheetTracking(options: SheetTrackingOptions): void {
  const store = useMaybeTheatreStoreApi();
  const latest = useLatestRef({ ...options, track: useTrack() });
  useEffect(() => {
    if (!store) return;
    // Each write to the store calls `check` again. So write before tracking, and read the state again afterwards.
    const check = () => {
      const { claimedEmoteSummary: summary, emoteSummaryTelemetryFiredFor } = store.getState();
      if (summary !== emoteSummaryTelemetryFiredFor) {
        store.getState().setEmoteSummaryTelemetryFiredFor(summary);
        if (summary) trackSummary(store.getState(), summary, latest.current);
      }
      const state = store.getState();
      const session = state.collectionTelemetrySession;
      if (state.legendaryEmotesOpen && !session) startCollectionSession(state, latest.current);
      else if (!state.legendaryEmotesOpen && session) {
        state.setCollectionTelemetrySession(null);
        trackCollection(EmoteCollectionAction.Close, session, latest.current);
      }
    };
    check();
    return store.subscribe(check);
  }, [store, latest]);
}
