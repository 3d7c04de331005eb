import { useEffect, useMemo, useState } from 'react';
import { useIntl } from 'react-intl';
import { useSnackbar } from '#app/components';
import { keyboard, useLatestRef } from '#app/platform';
import type { PlayerMode, TheatreChatMode } from '#app/theatre-session';
import type { ChatModeCycle, TrackUi } from '../contracts';
import { CHAT_WIDTH, COLLAPSED_SPLIT_WIDTH } from './chat-modes';
import { type TheatreChatLayout, useTheatreLayoutMode } from './layout-mode';
import { messages } from './messages';
import { useLandscapeChatModePreferences } from './preferences';

/** Shorter than any other snackbar: it only names the new mode, which shows by itself. */
const SNACKBAR_MS = 2000;
const SNACKBAR_MAX_WIDTH = 400;

/** The analytics name and the label of a change to each mode. */
const CHANGES: Partial<Record<TheatreChatMode, { itemName: string; message: keyof typeof messages }>> = {
  'one-chat': { itemName: 'show_chat_button', message: 'toOverlay' },
  'no-chat': { itemName: 'hide_chat_button', message: 'toNoChat' },
};
const TO_COLUMN = { itemName: 'onechat_button', message: 'toColumn' } as const;

interface CycleInput {
  layout: Pick<TheatreChatLayout, 'cycleChatMode' | 'isColumnChatExpanded'>;
  playerMode: PlayerMode;
  trackUi: TrackUi;
}

/** Cycles to the next chat mode and shows a snackbar, from which the viewer can cycle further. */
export function useChatModeCycle(input: CycleInput) {
  const latest = useLatestRef({ ...input, snackbar: useSnackbar(), intl: useIntl() });
  const [cycle] = useState(() => {
    let shown: string | null = null;

    function removeSnackbar(): void {
      if (shown !== null) latest.current.snackbar.removeSnackbar(shown);
      shown = null;
    }

    function insetEndFor(mode: TheatreChatMode) {
      const { layout, playerMode } = latest.current;
      if (mode !== 'column-chat') return undefined;
      if (playerMode !== 'video') return COLLAPSED_SPLIT_WIDTH;
      return layout.isColumnChatExpanded ? CHAT_WIDTH.expanded : CHAT_WIDTH.default;
    }

    function cycleChatMode({ interaction, toMode, useShortcuts }: ChatModeCycle = {}): void {
      removeSnackbar();
      const { layout, trackUi, snackbar, intl } = latest.current;
      const mode = layout.cycleChatMode({ toMode, useShortcuts });
      if (!mode) return;
      const { itemName, message } = CHANGES[mode] ?? TO_COLUMN;
      if (interaction) trackUi({ interaction, subScreen: 'video_player', itemName });
      shown = snackbar.addSnackbar({
        type: 'info',
        message: intl.formatMessage(messages[message]),
        duration: SNACKBAR_MS,
        maxWidth: SNACKBAR_MAX_WIDTH,
        insetEnd: insetEndFor(mode),
        action: {
          label: intl.formatMessage(messages.nextMode),
          onPress: () => cycleChatMode({ toMode: mode }),
        },
      });
    }
    return { cycleChatMode, removeSnackbar };
  });
  useEffect(() => cycle.removeSnackbar, [cycle]);
  return cycle;
}

interface LandscapeChatModeInput {
  isPortrait: boolean;
  playerMode: PlayerMode;
  isColumnChatExpanded?: boolean;
  trackUi: TrackUi;
  closeChatTray(): void;
  resetVideoFullScreen(): void;
}

/** The theatre's chat modes, with what the controls need to go through them. */
export function useLandscapeChatMode({
  isPortrait,
  playerMode,
  isColumnChatExpanded,
  trackUi,
  closeChatTray,
  resetVideoFullScreen,
}: LandscapeChatModeInput) {
  const { persistChatMode, persistedChatMode, cycleableModes, enabledModes } =
    useLandscapeChatModePreferences();
  const layout = useTheatreLayoutMode({
    isPortrait,
    persistedChatMode,
    cycleableModes,
    enabledModes,
    isColumnChatExpanded,
    onChatModePersist: persistChatMode,
    onCycleSideEffects() {
      keyboard().dismiss();
      // An open tray would come back by itself wherever chat shows next.
      closeChatTray();
      resetVideoFullScreen();
    },
  });
  const { cycleChatMode } = useChatModeCycle({ layout, playerMode, trackUi });
  const canCycleChatMode = layout.enabledCycleModes.length >= 2;
  return useMemo(
    () => ({
      layout,
      cycleChatMode,
      canCycleChatMode,
      canDoubleTapCycle: !isPortrait && playerMode === 'video' && canCycleChatMode,
      nextChatMode: layout.buttonNextMode,
    }),
    [layout, cycleChatMode, canCycleChatMode, isPortrait, playerMode],
  );
}
