import { Activity, useCallback } from 'react';
import { LinkConfirmationDialog } from '#app/chat-lines';
import { useOpenedOnce } from '#app/components';
import { noop } from '#app/platform';
import { ErrorBoundary } from '#app/telemetry';
import {
  useChannel,
  useChannelState,
  useCompactPlayer,
  useHasComposer,
  useServeChatHandle,
} from '#app/theatre-session';
import { useChatSettings } from '../composer';
import { useLineTaps } from '../panel';
import { ChatRestrictionSheets } from '../restrictions/sheet';
import { SurfaceCrashNotice, TheatreChatCoordinationProvider, useChatCoordination } from '../room';
import { ChatViewerCard, viewerCard } from '../viewer-card';
import { SheetSurroundings } from './surroundings';

/**
 * The sheets of chat in which the viewer writes or waits. A screen mounts them once, above its stages and chat panels,
 * so that a rotation, a small player or a closed column ends none of them. A panel only says what to open.
 */
export function ChatSheets() {
  const hasComposer = useOpenedOnce(useHasComposer());
  const [card, setCard] = useChannelState(viewerCard);
  useServeChatHandle({ openViewerCard: (login) => setCard({ kind: 'viewer', login }) });
  const isNeeded = useOpenedOnce(hasComposer || card !== null);
  const isCompact = useCompactPlayer();
  return (
    isNeeded && (
      // The small player leaves no room for them, but they go on when it grows again.
      <Activity mode={isCompact ? 'hidden' : 'visible'}>
        <ErrorBoundary name="ChatSheets">
          <Sheets hasComposer={hasComposer} />
        </ErrorBoundary>
      </Activity>
    )
  );
}

function Sheets({ hasComposer }: { hasComposer: boolean }) {
  const { id: channelID } = useChannel();
  const coordination = useChatCoordination();
  const { settings } = useChatSettings();
  const { taps, linkQuestion } = useLineTaps({
    channelId: channelID,
    viewerID: coordination.viewer.id,
    openVodeDerQueue: noop,
  });
  const [card, setCard] = useChannelState(viewerCard);
  const closeCard = useCallback(() => setCard(null), [setCard]);
  return (
    <TheatreChatCoordinationProvider value={coordination}>
      <SheetSurroundings settings={settings}>
        {hasComposer && <ChatRestrictionSheets openChannel={taps.openChannel} />}
        {card && channelID && (
          <ErrorBoundary name="ChatViewerCard" fallback={<SurfaceCrashNotice onClose={closeCard} />}>
            <ChatViewerCard
              target={card}
              chatStore={coordination.chatStore}
              channelID={channelID}
              showsModerationActions={settings.showModerationActions}
              openURL={taps.openURL}
              close={closeCard}
            />
          </ErrorBoundary>
        )}
      </SheetSurroundings>
      <LinkConfirmationDialog {...linkQuestion} />
    </TheatreChatCoordinationProvider>
  );
}
