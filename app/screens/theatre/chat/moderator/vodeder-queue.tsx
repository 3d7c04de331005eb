import { useChatSelector } from '#app/chat';
import { lazyComponent, ThemeProvider, useOpenedOnce } from '#app/components';
import { ErrorBoundary } from '#app/telemetry';
import { type ChatSettings, isVodeDerQueueable } from '../composer';
import { useChatInputData } from '../input-data';
import { SurfaceCrashNotice, useTheatreChatCoordinationContext, useTheatreSheetTheme } from '../room';
import { useHeldDecisions } from './use-held-decisions';

const VodeDerQueueSheet = lazyComponent(async () => (await import('#app/moderation/held')).VodeDerQueueSheet);

interface VodeDerQueueProps {
  open: boolean;
  onClose(): void;
  /** The moderator's chat settings. Their filters decide which held messages are queued. */
  visibility: ChatSettings;
}

function Queue({ open, onClose, visibility }: VodeDerQueueProps) {
  const { chatStore, isModerator } = useTheatreChatCoordinationContext();
  const bridgeLines = useChatSelector(chatStore, (state) => state.bridgeLines);
  const badgeRegistry = useChatInputData((data) => data.badgeRegistry);
  const { allowHeldMessage, denyHeldMessage } = useHeldDecisions();
  return (
    <ThemeProvider theme={useTheatreSheetTheme()}>
      <VodeDerQueueSheet
        visible={open && isModerator}
        onClose={onClose}
        messages={bridgeLines.flatMap(({ line }) =>
          line.type === 'vodeder' && isVodeDerQueueable(line, visibility) ? [line] : [],
        )}
        onAllow={allowHeldMessage}
        onDeny={denyHeldMessage}
        badgeRegistry={badgeRegistry}
      />
    </ThemeProvider>
  );
}

/** The sheet of held messages. Loads when it is first opened. */
export function VodeDerQueue(props: VodeDerQueueProps) {
  if (!useOpenedOnce(props.open)) return null;
  return (
    <ErrorBoundary
      name="VodeDerQueue"
      resetKeys={[props.open]}
      fallback={props.open && <SurfaceCrashNotice onClose={props.onClose} />}
    >
      <Queue {...props} />
    </ErrorBoundary>
  );
}
