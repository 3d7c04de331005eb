import { type ReactNode, useEffect } from 'react';
import { lazyComponent, useShown } from '#app/components';
import { ErrorBoundary } from '#app/telemetry';
import {
  channelState,
  useChannelState,
  useSetChannelState,
  useTheatreChatSettings,
} from '#app/theatre-session';
import {
  applyChatSettingsChange,
  type ChatSettings,
  SurfaceCrashNotice,
  useChatAnimationPreferenceWriter,
  useChatPreferences,
  useTheatreChatCoordinationContext,
} from '../room';
import type { ChangeSettings } from './context';

const ChatSettingsSheet = lazyComponent(async () => (await import('./settings-sheet')).ChatSettingsSheet);

/** Whether the settings are open, and how often they have been. */
export const settingsSheet = channelState({ visible: false, openCount: 0 });

/** The sections that the stage adds while it shows chat. */
const stageSections = channelState<ReactNode>(null);

interface ServedSettings {
  /** Called when the sheet opens. Must be stable. */
  onOpen(): void;
  /** The stage's own sections. Keep the element the same. */
  sections: ReactNode;
}

/** Lets others open the settings while the panel shows. `ChatSettingsHost` outlives the panel. */
export function useServeChatSettings({ onOpen, sections }: ServedSettings): void {
  const setSheet = useSetChannelState(settingsSheet);
  const setSections = useSetChannelState(stageSections);
  const { registerOpenChatSettings } = useTheatreChatSettings();
  useEffect(
    () =>
      registerOpenChatSettings(() => {
        onOpen();
        setSheet(({ openCount }) => ({ visible: true, openCount: openCount + 1 }));
      }),
    [registerOpenChatSettings, onOpen, setSheet],
  );
  useEffect(() => {
    setSections(sections);
    return () => setSections(null);
  }, [sections, setSections]);
}

/** Shows the settings sheet, and routes each change to where that setting is stored. */
export function ChatSettingsHost({ settings }: { settings: ChatSettings }) {
  const [{ visible, openCount }, setSheet] = useChannelState(settingsSheet);
  const [sections] = useChannelState(stageSections);
  // The sheet says so too, but only once its code has loaded.
  useShown('layer', visible);

  const preferences = useChatPreferences();
  const writeAnimationPreferences = useChatAnimationPreferenceWriter(
    useTheatreChatCoordinationContext().viewer.id,
  );
  const onChange: ChangeSettings = (change) => {
    writeAnimationPreferences(change);
    applyChatSettingsChange(change);
  };

  const close = () => setSheet({ visible: false, openCount });
  if (openCount === 0) return null;
  return (
    <ErrorBoundary
      name="ChatSettingsSheet"
      resetKeys={[openCount]}
      fallback={<SurfaceCrashNotice onClose={close} />}
    >
      <ChatSettingsSheet
        visible={visible}
        onClose={close}
        settings={{ ...settings, ...preferences }}
        onChange={onChange}
        containerSections={sections}
      />
    </ErrorBoundary>
  );
}
