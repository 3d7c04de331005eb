import { useState } from 'react';
import { type Ban, type BanSheetView, useBan } from '../ban';
import type { ChatRestrictionState } from '../use-chat-restriction-state';

/** The view of the ban's sheet, and the text that its form starts with. */
export interface BanEntry {
  view: BanSheetView;
  reason: string;
}

const INFO: BanEntry = { view: 'info', reason: '' };

export interface RestrictionSurfaces {
  ban: Ban | null;
  banEntry: BanEntry;
  openBanSheet(view: BanSheetView, reason?: string): void;
  resetBanEntry(): void;
}

/** The state that the banned cover and the restrictions sheet share. */
export function useRestrictionSurfaces(
  { activeStrike: strike, sheet }: ChatRestrictionState,
  channelID: string | undefined,
): RestrictionSurfaces {
  const [banEntry, setBanEntry] = useState(INFO);
  return {
    ban: useBan(strike, channelID),
    banEntry,
    openBanSheet(view, reason = '') {
      if (!strike) return;
      setBanEntry({ view, reason });
      sheet.open({ kind: 'strike', strike });
    },
    resetBanEntry: () => setBanEntry(INFO),
  };
}
