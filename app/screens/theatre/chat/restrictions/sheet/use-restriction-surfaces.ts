import { useState } from 'react';
import { channelState, useSetChannelState } from '#app/theatre-session';
import { type Ban, type BanSheetView, useBan } from '../ban';
import type { ChatRestrictionState } from '../use-chat-restriction-state';

/** What the viewer has written into the unban request, until it is sent. */
export const unbanReason = channelState('');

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
  const setReason = useSetChannelState(unbanReason);
  return {
    ban: useBan(strike, channelID),
    banView,
    openBanSheet(view, reason) {
      if (!strike) return;
      if (reason) setReason(reason);
      setBanView(view);
      sheet.open({ kind: 'strike', strike });
    },
    resetBanView: () => setBanView('info'),
  };
}
