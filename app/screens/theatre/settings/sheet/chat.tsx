import { useIntl } from 'react-intl';
import {
  CheckboxSettingsListItem,
  defineMessages,
  IconLayout,
  IconNavSettings,
  IconRightColumnOpen,
  IconWhisperMuted,
  SettingsDisclosure,
  SettingsListItem,
} from '#app/components';
import type { LandscapeChatMode } from '#app/settings';
import { ROW_ICON, Section } from './layout';

const messages = defineMessages({
  header: { id: 'Y776Fx', defaultMessage: 'CHAT' },
  chatSettings: { id: 'OtfSqD', defaultMessage: 'Chat Settings' },
  shortcuts: { id: 'ESpPd+', defaultMessage: 'CHAT SWITCHING SHORTCUT' },
  shortcutsHint: {
    id: 'xVk+ex',
    defaultMessage:
      'Select at least 2 chat modes to switch through when double-tapping the video during a stream.',
  },
  columnChat: { id: 'ZQ1Ycd', defaultMessage: 'Column Chat' },
  oneChat: { id: 'eS+DVM', defaultMessage: 'Chat Overlay' },
  noChat: { id: 'BuokKy', defaultMessage: 'No Chat' },
});

interface ChatSectionProps {
  showOverlayEntry: boolean;
  overlayCustomizationsLabel: string;
  onOpenOverlayCustomizations(): void;
  /** Opens the chat settings; absent while no chat panel is mounted. */
  onOpenChatSettings?(): void;
}

export function ChatSection({ showOverlayEntry, onOpenChatSettings, ...overlay }: ChatSectionProps) {
  const { formatMessage } = useIntl();
  return (
    <Section
      header={showOverlayEntry || onOpenChatSettings ? formatMessage(messages.header) : undefined}
      cardTestID="playback-chat-card"
      testID="playback-chat-section"
    >
      {showOverlayEntry && (
        <SettingsListItem
          icon={<IconLayout {...ROW_ICON} />}
          title={overlay.overlayCustomizationsLabel}
          trailingElement={<SettingsDisclosure />}
          onPress={overlay.onOpenOverlayCustomizations}
          testID="playback-overlay-customizations-entry"
        />
      )}
      {onOpenChatSettings && (
        <SettingsListItem
          icon={<IconNavSettings {...ROW_ICON} />}
          title={formatMessage(messages.chatSettings)}
          trailingElement={<SettingsDisclosure />}
          onPress={onOpenChatSettings}
          testID="playback-chat-settings"
        />
      )}
    </Section>
  );
}

const MODES = {
  'column-chat': { label: messages.columnChat, Icon: IconRightColumnOpen },
  'one-chat': { label: messages.oneChat, Icon: IconLayout },
  'no-chat': { label: messages.noChat, Icon: IconWhisperMuted },
};

interface ChatModeShortcutsSectionProps {
  cycleableModes: readonly LandscapeChatMode[];
  enabledModes: readonly LandscapeChatMode[];
  onToggle(mode: LandscapeChatMode): void;
}

/** Lets the viewer choose the chat modes that a double tap on the video switches through. */
export function ChatModeShortcutsSection(props: ChatModeShortcutsSectionProps) {
  const { formatMessage } = useIntl();
  const rows = props.cycleableModes.map((mode) => {
    const { label, Icon } = MODES[mode];
    return (
      <CheckboxSettingsListItem
        key={mode}
        icon={<Icon {...ROW_ICON} />}
        title={formatMessage(label)}
        checked={props.enabledModes.includes(mode)}
        onToggle={() => props.onToggle(mode)}
        testID={`playback-chat-mode-${mode}`}
      />
    );
  });
  return (
    <Section
      header={formatMessage(messages.shortcuts)}
      footer={formatMessage(messages.shortcutsHint)}
      cardTestID="playback-chat-mode-shortcuts-card"
      testID="playback-chat-mode-shortcuts"
    >
      {rows.length > 0 && rows}
    </Section>
  );
}
