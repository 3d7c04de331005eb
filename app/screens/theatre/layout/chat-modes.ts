import { LANDSCAPE_CHAT_MODES, type LandscapeChatMode } from '#app/settings';
import type { TheatreChatMode, TheatreLayoutMode } from '#app/theatre-session';

/** The chat modes to cycle through, in order. */
export const DEFAULT_CYCLEABLE_CHAT_MODES: readonly LandscapeChatMode[] = LANDSCAPE_CHAT_MODES;
/** A tablet's chat modes. It has enough room beside the video, so none lies over it. */
export const TABLET_CYCLEABLE_CHAT_MODES: readonly LandscapeChatMode[] = ['column-chat', 'no-chat'];

/** The player's share of the stage's width, beside a chat column that is normal or expanded. */
export const PLAYER_WIDTH = { default: '66.6667%', expanded: '50%' } as const;
export const CHAT_WIDTH = { default: '33.3333%', expanded: '50%' } as const;
/** The chat column's width in points, beside a video. */
export const chatColumnWidth = (stageWidth: number, isExpanded: boolean): number =>
  (Number.parseFloat(isExpanded ? CHAT_WIDTH.expanded : CHAT_WIDTH.default) / 100) * stageWidth;

/** The chat column's width when there is no video. */
export const COLLAPSED_SPLIT_WIDTH = '50%';

export const cycleableChatModesForDevice = (isTablet: boolean): readonly LandscapeChatMode[] =>
  isTablet ? TABLET_CYCLEABLE_CHAT_MODES : DEFAULT_CYCLEABLE_CHAT_MODES;

/** The next mode of the cycle. The temporary column continues from the mode it replaces. */
export function nextChatMode(
  mode: TheatreChatMode,
  modes: readonly TheatreChatMode[] = DEFAULT_CYCLEABLE_CHAT_MODES,
  base: TheatreChatMode = mode,
): TheatreChatMode {
  if (modes.length < 2) return mode;
  const at = modes.indexOf(mode === 'temp-column-chat' ? base : mode);
  return modes[(at + 1) % modes.length] ?? mode;
}

/** The enabled modes of the cycle. Fewer than two can't be cycled, and mean all. */
export function resolveEnabledCycleModes(
  enabled: readonly TheatreChatMode[],
  cycleable: readonly LandscapeChatMode[] = DEFAULT_CYCLEABLE_CHAT_MODES,
): readonly LandscapeChatMode[] {
  const modes = cycleable.filter((mode) => enabled.includes(mode));
  return modes.length < 2 ? cycleable : modes;
}

/** Ticks or unticks a mode. Two always stay: unticking one of the last two brings the others back. */
export function toggleEnabledChatMode(
  enabled: readonly TheatreChatMode[],
  mode: TheatreChatMode,
  cycleable: readonly TheatreChatMode[] = DEFAULT_CYCLEABLE_CHAT_MODES,
): readonly TheatreChatMode[] {
  if (!enabled.includes(mode)) return cycleable.filter((each) => each === mode || enabled.includes(each));
  const isOther = (each: TheatreChatMode) => each !== mode;
  return (
    [enabled, cycleable].map((modes) => modes.filter(isOther)).find(({ length }) => length >= 2) ?? enabled
  );
}

const LANDSCAPE_LAYOUTS: Record<TheatreChatMode, TheatreLayoutMode> = {
  'column-chat': 'landscape-column-chat',
  'temp-column-chat': 'landscape-column-chat',
  'one-chat': 'landscape-one-chat',
  'no-chat': 'landscape-no-chat',
};

export const resolveTheatreLayoutMode = (
  isPortrait: boolean,
  chatMode: TheatreChatMode,
): TheatreLayoutMode => (isPortrait ? 'portrait' : LANDSCAPE_LAYOUTS[chatMode]);

/** The layout that the stage finally renders. */
export function resolveStageMode({
  layoutMode,
  viewportPortrait,
  isLive,
  hasVideoPlayback = true,
}: {
  layoutMode: TheatreLayoutMode;
  viewportPortrait: boolean;
  isLive: boolean;
  hasVideoPlayback?: boolean;
}): TheatreLayoutMode {
  if (viewportPortrait) return 'portrait';
  // Without video, this layout would show nothing.
  if (!hasVideoPlayback && layoutMode !== 'portrait') return 'landscape-column-chat';
  if (layoutMode === 'landscape-one-chat' && !isLive) return 'landscape-no-chat';
  return layoutMode;
}
