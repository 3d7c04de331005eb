import type { Change } from './change';

export interface ChestSessionMeta {
  chestCount: number;
  openMode: 'single' | 'multi';
  chestType: 'paid' | 'free';
}

export interface CollectionTelemetrySession {
  sessionID: string;
  source: string;
  sourceLocation: string;
  chestOpenSessionID?: string;
}

interface ClaimedEmote {
  emoteID: string;
  token: string;
  tier: 'UNKNOWN' | 'UNCOMMON' | 'RARE' | 'EPIC' | 'DIVINE' | null;
}

/** What an opening of emote chests gave. */
export interface ClaimedEmoteSummary {
  /** The new emotes, rarest first. */
  claimed: readonly ClaimedEmote[];
  duplicateCount: number;
  bonusChestsEarned: number;
  /** The duplicates that went into those bonus chests. */
  bonusChestDuplicates: number;
  /** The duplicates collected for the next bonus chest. */
  nextBonusChestProgress: number;
  dupesPerBonus: number;
  shareTokenID?: string;
}

/** What the reports about emote chests and their collection share. */
export interface EmoteChestFacts {
  /** The summary whose showing has been reported. */
  emoteSummaryTelemetryFiredFor: ClaimedEmoteSummary | null;
  chestOpenSessionID: string | null;
  chestOpenSessionMeta: ChestSessionMeta | null;
  collectionTelemetrySession: CollectionTelemetrySession | null;
}

export const INITIAL_EMOTE_CHESTS: EmoteChestFacts = {
  emoteSummaryTelemetryFiredFor: null,
  chestOpenSessionID: null,
  chestOpenSessionMeta: null,
  collectionTelemetrySession: null,
};

export const emoteChestActions = (change: Change<EmoteChestFacts>) => ({
  setEmoteSummaryTelemetryFiredFor: (emoteSummaryTelemetryFiredFor: ClaimedEmoteSummary | null) =>
    change({ emoteSummaryTelemetryFiredFor }),
  setChestOpenSession: (chestOpenSessionID: string | null, chestOpenSessionMeta: ChestSessionMeta | null) =>
    change({ chestOpenSessionID, chestOpenSessionMeta }),
  setCollectionTelemetrySession: (collectionTelemetrySession: CollectionTelemetrySession | null) =>
    change({ collectionTelemetrySession }),
});
