/*
 * Turns a viewer's pick into its effects: it leaves a mode without video, sets the player, then
 * replaces the running watch, stores the pick and updates the cast quality. Options are read
 * through a ref, so the callback keeps its identity when they change. With no player mounted, the
 * player call is skipped but the pick is still stored.
 */
import { type RefObject, useCallback, useEffect, useRef } from 'react';
import { noop, useLatestRef } from '#app/platform';
import type { PlayerAPI } from '#app/player';
import { recordCrashInteraction } from '#app/telemetry';
import { type PlayerMode, useTheatreStoreApi } from '#app/theatre-session';
import { castQualityGroup } from './names';
import { AUTO_QUALITY_LABEL, type QualityOption } from './options';
import { watchQualityChange } from './pending';
import { persistPreferredQuality } from './preferred-quality';

interface QualitySelectionOptions {
  playerMode: PlayerMode;
  onChatOnlyChange(isOn: boolean): void;
  onAudioOnlyChange(isOn: boolean): void;
}

/** Selects a quality: applies it now, with video on, and stores it for next time. */
export function useQualitySelection(
  playerApiRef: RefObject<PlayerAPI | null>,
  options: QualitySelectionOptions,
) {
  const store = useTheatreStoreApi();
  const latest = useLatestRef(options);
  // Undefined until the first pick here, null after a pick of automatic quality, otherwise the
  // picked value.
  const pickedQualityRef = useRef<string | null>(undefined);
  const stopWatching = useRef(noop);
  // Reads the ref at unmount, since the function to call is replaced with each pick.
  useEffect(() => () => stopWatching.current(), []);
  const selectQuality = useCallback(
    ({ value }: Pick<QualityOption, 'value'>) => {
      recordCrashInteraction('quality_change');
      const { playerMode, onChatOnlyChange, onAudioOnlyChange } = latest.current;
      if (playerMode === 'chat-only') onChatOnlyChange(false);
      if (playerMode === 'audio-only') onAudioOnlyChange(false);
      const pinned = value === AUTO_QUALITY_LABEL ? null : value;
      pickedQualityRef.current = pinned;
      if (pinned) playerApiRef.current?.setQuality(pinned);
      else playerApiRef.current?.setAutoQuality();
      stopWatching.current();
      stopWatching.current = watchQualityChange(store, pinned);
      persistPreferredQuality(pinned);
      store.getState().setSelectedCastQuality(pinned && castQualityGroup(pinned));
    },
    [latest, playerApiRef, store],
  );
  return { selectQuality, pickedQualityRef };
}
