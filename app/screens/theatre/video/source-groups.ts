import { type RefObject, useEffect, useLayoutEffect, useMemo, useState } from 'react';
import { createStore } from 'zustand/vanilla';
import { useLatestRef, useOnChange } from '#app/platform';
import type { PlayerAPI, SourceGroup, SourceGroupEvent } from '#app/player';

interface SourceGroupIntent {
  /** The source group that the viewer wants, for a stream that has two. */
  intent: SourceGroup;
  /** The source groups of the stream that is playing. */
  availableGroups: readonly SourceGroup[];
  groupsOwner: unknown;
  setPortraitIntent(): void;
  setLandscapeIntent(): void;
  setIntent(intent: SourceGroup): void;
  toggleIntent(): void;
  setAvailableGroups(groups: readonly SourceGroup[]): void;
  claimGroups(owner: unknown): void;
  /** Resets the groups, unless another player has claimed them since. */
  releaseGroups(owner: unknown): void;
}

const NOTHING = { intent: 'landscape', availableGroups: [], groupsOwner: null } as const;

const isSameList = (a: readonly string[], b: readonly string[]) =>
  a.length === b.length && a.every((name, index) => name === b[index]);

/** App-wide: the theatre's player follows this intent, whoever sets it. */
export const sourceGroupIntentStore = createStore<SourceGroupIntent>((set, get) => {
  const setIntent = (intent: SourceGroup) => {
    if (intent !== get().intent) set({ intent });
  };
  return {
    ...NOTHING,
    setIntent,
    setPortraitIntent: () => setIntent('portrait'),
    setLandscapeIntent: () => setIntent('landscape'),
    toggleIntent: () => setIntent(get().intent === 'portrait' ? 'landscape' : 'portrait'),
    setAvailableGroups(availableGroups) {
      if (!isSameList(availableGroups, get().availableGroups)) set({ availableGroups });
    },
    claimGroups: (groupsOwner) => set({ groupsOwner }),
    releaseGroups(owner) {
      if (owner === get().groupsOwner) set(NOTHING);
    },
  };
});

interface SourceGroupSyncOptions {
  apiRef: RefObject<PlayerAPI | null>;
  /** The source group that the channel opens with. */
  initialGroup: SourceGroup;
  /** Whether the phone is upright. The portrait group is used only then. */
  isPortrait: boolean;
  onAppliedGroup?(group: SourceGroup): void;
}

/**
 * Keeps the player's source group in sync with the viewer's intent. Returns the handler for the player's
 * reports, and a function to call with each new player.
 */
export function useSourceGroupSync({
  apiRef,
  initialGroup,
  isPortrait,
  onAppliedGroup,
}: SourceGroupSyncOptions) {
  const latest = useLatestRef({ isPortrait, onAppliedGroup });
  const [firstGroup] = useState(initialGroup);
  const sync = useMemo(() => {
    let applied: SourceGroup | null = null;
    function apply(): void {
      const { intent, availableGroups } = sourceGroupIntentStore.getState();
      const wanted = latest.current.isPortrait ? intent : 'landscape';
      if (applied === null || wanted === applied || !availableGroups.includes(wanted)) return;
      apiRef.current?.setSourceGroup(wanted);
    }
    return {
      apply,
      /** Tells a new player before it has loaded, so that it needn't load the other group first. */
      prepare(player: PlayerAPI): void {
        if (latest.current.isPortrait && sourceGroupIntentStore.getState().intent === 'portrait') {
          player.setSourceGroup('portrait');
        }
      },
      onSourceGroupChanged({ group, availableGroups }: SourceGroupEvent): void {
        const known = availableGroups.filter((name) => name === 'landscape' || name === 'portrait');
        sourceGroupIntentStore.getState().setAvailableGroups(known);
        if (group !== applied) latest.current.onAppliedGroup?.(group);
        applied = group;
        apply();
      },
    };
  }, [apiRef, latest]);

  // Before the player's own effects, which call `prepare`.
  useLayoutEffect(() => {
    const owner = {};
    const store = sourceGroupIntentStore.getState();
    store.claimGroups(owner);
    store.setAvailableGroups([]);
    store.setIntent(firstGroup);
    const stop = sourceGroupIntentStore.subscribe(sync.apply);
    return () => {
      stop();
      store.releaseGroups(owner);
    };
  }, [firstGroup, sync]);
  // The same player loads the next channel, or learns the stream's format only now.
  useOnChange(initialGroup, () => {
    sourceGroupIntentStore.getState().setIntent(initialGroup);
    if (apiRef.current) sync.prepare(apiRef.current);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: rotating can change the wanted group
  useEffect(sync.apply, [isPortrait, sync]);

  return sync;
}
