import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  ChatSettingsSectionHeader,
  defineMessages,
  SelectableSettingsListItem,
  SettingsSectionCard,
  spacing,
  ToggleableSettingsListItem,
} from '#app/components';
import { corvaleHighContrastChat } from '#app/settings';
import { useStorage } from '#app/storage';
import { CORVALE_CHAT_SIZE_OPTIONS, CORVALE_CHAT_SIZE_SET_LABEL, useChatSizeChoice } from './size-options';

const messages = defineMessages({
  contrast: { id: 'CorvaleChat.contrast', defaultMessage: 'Increase Chat Contrast' },
});

function CorvaleChatSizeSection() {
  const { formatMessage } = useIntl();
  const { size, choose } = useChatSizeChoice('settings');
  return (
    <>
      <ChatSettingsSectionHeader testID="corvale-chat-size-section">
        {formatMessage(CORVALE_CHAT_SIZE_SET_LABEL)}
      </ChatSettingsSectionHeader>
      <SettingsSectionCard testID="corvale-chat-size-card">
        {CORVALE_CHAT_SIZE_OPTIONS.map((option) => (
          <SelectableSettingsListItem
            key={option.value}
            title={formatMessage(option.label)}
            selected={option.value === size}
            onPress={() => choose(option)}
            testID={`corvale-chat-size-${option.value}`}
          />
        ))}
      </SettingsSectionCard>
    </>
  );
}

function CorvaleContrastRow() {
  const { formatMessage } = useIntl();
  const { value, setValue } = useStorage(corvaleHighContrastChat);
  return (
    <ToggleableSettingsListItem
      title={formatMessage(messages.contrast)}
      enabled={value}
      onToggle={setValue}
      testID="corvale-high-contrast"
    />
  );
}

/** What the chat settings gain while chat lies over the video. */
export const CorvaleChatSettingsSections = () => (
  <>
    <CorvaleChatSizeSection />
    <View style={styles.contrast}>
      <SettingsSectionCard>
        <CorvaleContrastRow />
      </SettingsSectionCard>
    </View>
  </>
);

const styles = StyleSheet.create({ contrast: { paddingTop: spacing.s0150 } });
