import { type ReactNode, useEffect, useState } from 'react';
import { lazyComponent, useShown } from '#app/components';
import { useStorage } from '#app/storage';
import { ErrorBoundary } from '#app/telemetry';
import { useTheatreChatSettings } from '#app/theatre-session';
import type { ChatSettingsState } from '../composer';
import {
  chatReadableColorsEnabled,
  SurfaceCrashNotice,
  useChatAnimationPreferenceWriter,
  useChatPreferences,
  useTheatreChatCoordinationContext,
} from '../room';
import type { ChangeSettings } from './context';

const ChatSettingsSheet = lazyComponent(async () => (await import('./settings-sheet')).ChatSettingsSheet);

interface ChatSettingsHostProps extends ChatSettingsState {
  /** Called when the sheet opens. Must be stable. */
  onOpen(): void;
  containerSections?: ReactNode;
}

/** Opens the settings sheet on request, and routes each change to where that setting is stored. */
export function ChatSettingsHost(props: ChatSettingsHostProps) {
  const { onOpen } = props;
  const [visible, setVisible] = useState(false);
  const [openCount, setOpenCount] = useState(0);
  // The sheet says so too, but only once its code has loaded.
  useShown('layer', visible);
  const { registerOpenChatSettings } = useTheatreChatSettings();
  useEffect(
    () =>
      registerOpenChatSettings(() => {
        onOpen();
        setVisible(true);
        setOpenCount((count) => count + 1);
      }),
    [registerOpenChatSettings, onOpen],
  );

  const preferences = useChatPreferences();
  const readableColors = useStorage(chatReadableColorsEnabled);
  const writeAnimationPreferences = useChatAnimationPreferenceWriter(
    useTheatreChatCoordinationContext().viewer.id,
  );
  const onChange: ChangeSettings = (change) => {
    if (change.readableColors !== undefined) readableColors.setValue(change.readableColors);
    writeAnimationPreferences(change);
    props.applyChatSettingsChange(change);
  };

  const close = () => setVisible(false);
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
        settings={{ ...props.settings, ...preferences, readableColors: readableColors.value }}
        onChange={onChange}
        containerSections={props.containerSections}
      />
    </ErrorBoundary>
  );
}
