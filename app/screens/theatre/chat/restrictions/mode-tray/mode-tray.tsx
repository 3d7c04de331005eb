import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CoreInteractive,
  CoreText,
  defineMessages,
  IconNotificationError,
  IconNotificationInfo,
  spacing,
  useTheme,
} from '#app/components';
import type { ChatModeTrayEntry } from '../select-tray';
import { chatModeTrayCopy, type TrayCopyContext } from '../tray-copy';

const messages = defineMessages({
  hint: { id: 'ChatModeTray.hint', defaultMessage: 'Opens details about this chat restriction' },
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s0100,
    paddingHorizontal: spacing.s0200,
    paddingVertical: spacing.s0100,
  },
  title: { flex: 1, minWidth: 0 },
});

interface ChatModeTrayProps {
  tray: ChatModeTrayEntry | null;
  copyContext: TrayCopyContext;
  onPress(): void;
  backgroundColor?: string;
  testID?: string;
}

/** The banner above the composer that names the restriction in force. */
export function ChatModeTray(props: ChatModeTrayProps) {
  const { tray, copyContext, onPress, testID = 'chat-mode-tray' } = props;
  const intl = useIntl();
  const { colors } = useTheme();
  if (!tray) return null;
  const { title, error } = chatModeTrayCopy(intl, tray.kind, copyContext);
  const Icon = error ? IconNotificationError : IconNotificationInfo;
  const backgroundColor = props.backgroundColor ?? colors.backgroundBody;
  return (
    <View style={{ borderTopWidth: 1, borderTopColor: colors.borderBase, backgroundColor }} testID={testID}>
      <CoreInteractive
        accessibilityRole="button"
        accessibilityLabel={title}
        accessibilityHint={intl.formatMessage(messages.hint)}
        onPress={onPress}
        style={styles.row}
        testID={`${testID}-header`}
      >
        <Icon size={16} fillColor={error ? 'textError' : 'textAlt2'} />
        <View style={styles.title}>
          <CoreText bold color="alt-2" numberOfLines={2} testID={`${testID}-title`}>
            {title}
          </CoreText>
        </View>
      </CoreInteractive>
    </View>
  );
}
