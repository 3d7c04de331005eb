import { useMemo, useState } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { useLatestRef } from '#app/platform';
import type { LandscapeChatMode } from '#app/settings';
import type { TheatreChatMode } from '#app/theatre-session';
import type { ChatModeCycle } from '../contracts';
import { nextChatMode, resolveEnabledCycleModes, resolveTheatreLayoutMode } from './chat-modes';

interface LayoutModeInput {
  isPortrait: boolean;
  /** The stored chat mode; undefined until the storage has been read. */
  persistedChatMode: LandscapeChatMode | undefined;
  cycleableModes: readonly LandscapeChatMode[];
  enabledModes: readonly LandscapeChatMode[];
  isColumnChatExpanded?: boolean;
  onChatModePersist(mode: LandscapeChatMode): void;
  onCycleSideEffects(): void;
}

interface Choice {
  /** The viewer's choice in this theatre. Until there is one, the stored mode applies once it loads. */
  mode: LandscapeChatMode | null;
  /** True while the column temporarily replaces that mode. */
  isTemporary: boolean;
  isOneChatExpanded: boolean;
}

/** How chat is shown in landscape, for as long as the theatre lives. */
export function useTheatreLayoutMode(input: LayoutModeInput) {
  const { isPortrait, persistedChatMode, cycleableModes, enabledModes, isColumnChatExpanded = false } = input;
  const [store] = useState(() =>
    createStore<Choice>(() => ({ mode: null, isTemporary: false, isOneChatExpanded: false })),
  );
  const { mode: chosenMode, isTemporary, isOneChatExpanded } = useStore(store);
  // A stored mode that this device lacks falls back to its first one.
  const mode = chosenMode ?? offeredMode(persistedChatMode, cycleableModes);
  const chatMode: TheatreChatMode = isTemporary ? 'temp-column-chat' : mode;
  const latest = useLatestRef({ ...input, mode, chatMode, isOneChatExpanded });

  const [actions] = useState(() => {
    function choose(mode: LandscapeChatMode): void {
      store.setState({ mode, isTemporary: false });
      latest.current.onChatModePersist(mode);
    }

    return {
      selectChatMode(mode: TheatreChatMode) {
        if (mode === 'temp-column-chat') store.setState({ mode: latest.current.mode, isTemporary: true });
        else choose(mode);
      },
      /** Returns the new mode, or nothing when there is no other. */
      cycleChatMode({ toMode, useShortcuts = true }: ChatModeCycle = {}): TheatreChatMode | undefined {
        const { cycleableModes, enabledModes, mode, chatMode } = latest.current;
        const modes = useShortcuts ? resolveEnabledCycleModes(enabledModes, cycleableModes) : cycleableModes;
        if (modes.length < 2) return undefined;
        const next = nextChatMode(toMode ?? chatMode, modes, mode);
        if (next !== 'temp-column-chat') choose(next);
        latest.current.onCycleSideEffects();
        return next;
      },
      /** Returns to the mode that the temporary column replaced. */
      dismissTempColumnChat: () => store.setState({ isTemporary: false }),
      toggleOneChatExpanded: () => store.setState({ isOneChatExpanded: !latest.current.isOneChatExpanded }),
    };
  });

  return useMemo(() => {
    const enabledCycleModes = resolveEnabledCycleModes(enabledModes, cycleableModes);
    return {
      ...actions,
      chatMode,
      layoutMode: resolveTheatreLayoutMode(isPortrait, chatMode),
      enabledCycleModes,
      buttonNextMode: nextChatMode(chatMode, enabledCycleModes, mode),
      isOneChatExpanded,
      isColumnChatExpanded,
    };
  }, [
    actions,
    mode,
    chatMode,
    isOneChatExpanded,
    isPortrait,
    cycleableModes,
    enabledModes,
    isColumnChatExpanded,
  ]);
}

const offeredMode = (mode: LandscapeChatMode | undefined, offered: readonly LandscapeChatMode[]) =>
  offered.find((each) => each === mode) ?? offered[0] ?? 'column-chat';

export type TheatreChatLayout = ReturnType<typeof useTheatreLayoutMode>;
