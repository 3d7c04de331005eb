import { useCallback, useState } from 'react';
import { useChannel } from '#app/theatre-session';
import { type Ban, type BanSheetView, useBan } from '../ban';
import { useUnbanReasons } from '../unban-requests';
import type { ChatRestrictionState } from '../use-chat-restriction-state';

export interface RestrictionSurfaces {
  ban: Ban | null;
  /** The view of the ban's sheet. */
  banView: BanSheetView;
  /** Opens the ban's sheet; with `reason`, the form begins with it. */
  openBanSheet(view: BanSheetView, reason?: string): void;
  resetBanView(): void;
}

/** The state that the banned cover and the restrictions sheet share. */
export function useRestrictionSurfaces(
  { activeStrike: strike, sheet }: ChatRestrictionState,
  channelID: string | undefined,
): RestrictionSurfaces {
  const [banView, setBanView] = useState<BanSheetView>('info');
  const viewerID = useChannel().viewer.id;
  const { open } = sheet;
  const openBanSheet = useCallback(
    (view: BanSheetView, reason?: string) => {
      if (!strike) return;
      if (reason) useUnbanReasons.getState().park(strike.channelID, reason, viewerID);
      setBanView(view);
      open({ kind: 'strike', strike });
    },
    [strike, viewerID, open],
  );
  return {
    ban: useBan(strike, channelID),
    banView,
    openBanSheet,
    resetBanView: () => setBanView('info'),
  };
}
