import { type ReactNode, useEffect, useState } from 'react';
import { useIntl } from 'react-intl';
import { lazyComponent, useOpenedOnce, useSnackbar } from '#app/components';
import { ErrorBoundary } from '#app/telemetry';
import { useMaybeTheatreSelector, useTheatreChatSettings } from '#app/theatre-session';
import type { ChatSettingsState } from '../composer';
import {
  useChatAnimationPreferenceWriter,
  useChatDisplaySettingsValue,
  useReadableColorsPersistence,
  useTheatreChatCoordinationContext,
} from '../room';
import type { ChangeSettings } from './context';
import { messages } from './messages';

const ChatSettingsSheet = lazyComponent(async () => (await import('./settings-sheet')).ChatSettingsSheet);

interface ChatSettingsHostProps extends ChatSettingsState {
  /** Must be stable. */
  onOpen(): void;
  containerSections?: ReactNode;
}

/** Opens the settings sheet on request, and routes each change to where that setting is stored. */
export function ChatSettingsHost(props: ChatSettingsHostProps) {
  const { onOpen } = props;
  const [visible, setVisible] = useState(false);
  const { registerOpenChatSettings } = useTheatreChatSettings();
  useEffect(
    () =>
      registerOpenChatSettings(() => {
        onOpen();
        setVisible(true);
      }),
    [registerOpenChatSettings, onOpen],
  );

  const { useHighContrastColors, emoteAnimationsEnabled, gifAnimationsEnabled } =
    useChatDisplaySettingsValue();
  const gifsEnabled = useMaybeTheatreSelector((state) => state.chatGifsEnabled, true);
  const setReadableColors = useReadableColorsPersistence();
  const writeAnimationPreferences = useChatAnimationPreferenceWriter(
    useTheatreChatCoordinationContext().viewer.id,
  );
  const onChange: ChangeSettings = (change) => {
    if (change.readableColors !== undefined) setReadableColors(change.readableColors);
    writeAnimationPreferences(change);
    props.applyChatSettingsChange(change);
  };

  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  function onError(): void {
    setVisible(false);
    addSnackbar({ message: formatMessage(messages.notLoaded), type: 'error', fullWidth: true });
  }

  if (!useOpenedOnce(visible)) return null;
  return (
    <ErrorBoundary name="ChatSettingsSheet" resetKeys={[visible]} onError={onError}>
      <ChatSettingsSheet
        visible={visible}
        onClose={() => setVisible(false)}
        settings={{
          ...props.settings,
          readableColors: useHighContrastColors,
          emoteAnimationsEnabled,
          gifAnimationsEnabled,
          gifsEnabled,
        }}
        onChange={onChange}
        containerSections={props.containerSections}
      />
    </ErrorBoundary>
  );
}
