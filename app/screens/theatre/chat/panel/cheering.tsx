import { useMemo } from 'react';
import {
  buildCheermoteArtIndex,
  resolveCheermoteTokenImages,
  useZibsBalanceRefresh,
  validateCheer,
} from '#app/commerce/cheermotes';
import { lazyComponent, useTheme } from '#app/components';
import { ErrorBoundary } from '#app/telemetry';
import { type TheatreLayoutMode, useChannel } from '#app/theatre-session';
import { parseChatCommand } from '../commands';
import {
  type ComposerCheer,
  resolveCheerChatMode,
  useComposerCheer,
  useZibsCardCheerErrorTracking,
} from '../composer';
import { useChatInputData } from '../input-data';
import { useTheatreChatCoordinationContext } from '../room';

/** Connects the composer's cheering to the channel. */
export function useCheering(layoutMode: TheatreLayoutMode): ComposerCheer | null {
  const { id: channelID, isLive } = useChannel();
  const { canSend, viewer } = useTheatreChatCoordinationContext();
  const cheerData = useChatInputData(
    ({ cheerLookup, cheerMinimums, zibsBalance, zibsEnabled, zibsTrackingId }) => ({
      cheerLookup,
      cheerMinimums,
      zibsBalance,
      zibsEnabled,
      zibsTrackingId,
    }),
  );
  return useComposerCheer({
    ...cheerData,
    canSend,
    channelID,
    currentUserID: viewer.id,
    layoutMode,
    isLive,
  }).composerCheer;
}

const ZibsHeader = lazyComponent(async () => (await import('../trays/cheer')).ZibsHeader);

interface TypedCheerCardProps {
  draft: string;
  cheer: ComposerCheer;
  layoutMode: TheatreLayoutMode;
}

/** Checks the draft, and shows the cheer card while it holds a cheer. */
export function TypedCheerCard({ draft, cheer, layoutMode }: TypedCheerCardProps) {
  const { appearance } = useTheme();
  const { cheerLookup, zibsBalance } = cheer;
  const artIndex = useMemo(() => {
    const cheerable = [...cheerLookup].filter(([, { type }]) => type !== 'DISPLAY_ONLY');
    return buildCheermoteArtIndex(cheerable, appearance);
  }, [cheerLookup, appearance]);

  const state = parseChatCommand(draft).kind === 'send' ? validateCheer(draft, cheer) : null;
  useZibsCardCheerErrorTracking(cheer, state);
  // A stale balance must not block a cheer that the viewer can afford.
  useZibsBalanceRefresh(state !== null);
  if (!state) return null;

  const isShort = state.type === 'error' && state.errorType === 'zibs_unavailable';
  return (
    <ErrorBoundary name="ZibsHeader" fallback={null}>
      <ZibsHeader
        state={state}
        minimums={cheer.minimums}
        zibsNeeded={isShort ? state.zibs - (zibsBalance ?? 0) : null}
        imageURL={Object.values(resolveCheermoteTokenImages(draft, artIndex))[0]?.url}
        chatMode={resolveCheerChatMode(layoutMode)}
      />
    </ErrorBoundary>
  );
}
