import type { Change } from './change';

export interface ChestOpenSession {
  chestCount: number;
  openMode: string;
  chestType: string;
}

export interface CollectionTelemetrySession {
  sessionID: string;
  source: string;
  sourceLocation: string;
  chestOpenSessionID?: string;
}

/** The emotes that an opened chest gave. */
export interface ClaimedEmoteSummary {
  emotes: readonly { id: string; token: string; tier?: string }[];
}

/** What the reports about emote chests and their collection share. */
export interface EmoteChestFacts {
  claimedEmoteSummary: ClaimedEmoteSummary | null;
  /** The summary whose showing has been reported. */
  emoteSummaryTelemetryFiredFor: ClaimedEmoteSummary | null;
  chestOpenSessionID: string | null;
  chestOpenSessionMeta: ChestOpenSession | null;
  collectionTelemetrySession: CollectionTelemetrySession | null;
}

export const INITIAL_EMOTE_CHESTS: EmoteChestFacts = {
  claimedEmoteSummary: null,
  emoteSummaryTelemetryFiredFor: null,
  chestOpenSessionID: null,
  chestOpenSessionMeta: null,
  collectionTelemetrySession: null,
};

export const emoteChestActions = (change: Change<EmoteChestFacts>) => ({
  setClaimedEmoteSummary: (claimedEmoteSummary: ClaimedEmoteSummary | null) =>
    change({ claimedEmoteSummary }),
  setEmoteSummaryTelemetryFiredFor: (emoteSummaryTelemetryFiredFor: ClaimedEmoteSummary | null) =>
    change({ emoteSummaryTelemetryFiredFor }),
  setChestOpenSession: (chestOpenSessionID: string | null, chestOpenSessionMeta: ChestOpenSession | null) =>
    change({ chestOpenSessionID, chestOpenSessionMeta }),
  setCollectionTelemetrySession: (collectionTelemetrySession: CollectionTelemetrySession | null) =>
    change({ collectionTelemetrySession }),
});
