import { createContext, useContext, useEffect } from 'react';
import { useWindowDimensions } from 'react-native';
import type { EdgeInsets } from 'react-native-safe-area-context';
import { create } from 'zustand';
import { useKeyboardHeight } from '../hooks';
import { type AnchorRef, useAnchoredPosition } from './anchored-position';

/** The host's small player: its size in points, and its place in percent of the room that it can move in. */
export interface SmallPlayer {
  width: number;
  height: number;
  xPct: number;
  yPct: number;
}

const useSmallPlayer = create<{ player: SmallPlayer | null }>(() => ({ player: null }));

/** Tells all surfaces where the small player lies. It lies above them, and would cover their snackbars. */
export function useReportSmallPlayer(player: SmallPlayer | null): void {
  useEffect(() => {
    if (!player) return;
    useSmallPlayer.setState({ player });
    return () => useSmallPlayer.setState((state) => (state.player === player ? { player: null } : state));
  }, [player]);
}

/** False in sheets and dialogs: their windows lie above the small player. */
export const UnderSmallPlayerContext = createContext(false);

/** The most that a host keeps free around the player, beside the system's bars and its own tab bar. */
const MARGIN = 24;
/** The highest tab bar. A surface that covers it can't measure it, and the player may keep clear of it there, too. */
const TAB_BAR = 80;
/** What a long snackbar needs on a narrow phone. */
const SNACKBAR = { width: 320, height: 96 };

const NOTHING = { left: 0, right: 0, bottom: 0 };

/**
 * How much of a surface to leave free at its edges, so that the small player covers no snackbar. `belowSurface` is the height
 * of what the host or the system shows under the surface, such as a tab bar or the keyboard.
 */
export function edgesUnder(
  player: SmallPlayer,
  screen: { width: number; height: number },
  insets: EdgeInsets,
  belowSurface: number,
): typeof NOTHING {
  const bars = belowSurface || insets.bottom + TAB_BAR;
  // The host doesn't tell its margins, so these are the least that is free on each side of the player.
  const across = Math.max(0, screen.width - player.width - insets.left - insets.right - 2 * MARGIN);
  const down = Math.max(0, screen.height - player.height - bars - MARGIN);
  const left = (across * player.xPct) / 100;
  const right = across - left;
  const above = (down * player.yPct) / 100;
  if (down - above >= SNACKBAR.height) return NOTHING;
  const beside = Math.max(left, right);
  if (beside < SNACKBAR.width && beside <= above)
    return { ...NOTHING, bottom: screen.height - above - belowSurface };
  return left > right
    ? { ...NOTHING, right: screen.width - left }
    : { ...NOTHING, left: screen.width - right };
}

/**
 * `edgesUnder` for the caller's surface, while it shows a snackbar. `layer` is a view that reaches to the surface's bottom.
 */
export function useCoveredEdges(layer: AnchorRef, insets: EdgeInsets, isShown: boolean): typeof NOTHING {
  const player = useSmallPlayer((state) => state.player);
  const screen = useWindowDimensions();
  const isUnder = useContext(UnderSmallPlayerContext) && isShown && player !== null;
  const remeasureToken = useKeyboardHeight(isUnder);
  const rect = useAnchoredPosition({ visible: isUnder, anchorRef: layer, remeasureToken });
  if (!isUnder) return NOTHING;
  return edgesUnder(player, screen, insets, rect ? Math.max(0, screen.height - rect.y - rect.height) : 0);
}
