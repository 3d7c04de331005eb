import { useIntl } from 'react-intl';
import { ScrollView, StyleSheet, View } from 'react-native';
import {
  type AnchorRef,
  CoreText,
  DropDownMenu,
  DropDownMenuHeading,
  DropDownMenuItem,
  defineMessages,
  SheetOverlay,
  spacing,
} from '#app/components';
import { NOTIFICATION_LEVELS, type NotificationLevel } from './level';
import { levelMessages, NOTIFICATION_GLYPH } from './level-labels';
import { useSystemNotificationsEnabled } from './system-state';

const messages = defineMessages({
  title: { id: 'FollowNotifications.title', defaultMessage: 'Notifications' },
  blocked: {
    id: 'FollowNotifications.blocked',
    defaultMessage: 'Your phone is blocking notifications. Choose a level to turn them on.',
  },
});

interface FollowNotificationMenuProps {
  currentSetting: NotificationLevel | undefined;
  onChange(level: NotificationLevel): void;
  visible: boolean;
  anchorRef: AnchorRef;
  presentation: 'in-sheet' | 'anchored';
  onClose(): void;
  testID: string;
}

/** The four notification levels of a followed channel. */
export function FollowNotificationMenu(props: FollowNotificationMenuProps) {
  const { visible, onClose, testID } = props;
  const { formatMessage } = useIntl();
  const isSystemEnabled = useSystemNotificationsEnabled();
  const title = formatMessage(messages.title);
  const rows = (
    <>
      <DropDownMenuHeading>{title}</DropDownMenuHeading>
      {!isSystemEnabled && (
        <View style={styles.notice}>
          <CoreText type="caption" color="alt-2">
            {formatMessage(messages.blocked)}
          </CoreText>
        </View>
      )}
      <View accessibilityRole="radiogroup" accessibilityLabel={title}>
        {NOTIFICATION_LEVELS.map((level) => (
          <DropDownMenuItem
            key={level}
            figure={{ icon: NOTIFICATION_GLYPH[level] }}
            selected={level === props.currentSetting}
            onPress={() => props.onChange(level)}
            testID={`${testID}-${level}`}
          >
            {formatMessage(levelMessages[level])}
          </DropDownMenuItem>
        ))}
      </View>
    </>
  );
  return props.presentation === 'in-sheet' ? (
    <SheetOverlay visible={visible} onDismiss={onClose} testID={testID}>
      <ScrollView>{rows}</ScrollView>
    </SheetOverlay>
  ) : (
    <DropDownMenu
      isMenu={false}
      show={visible}
      size="md"
      anchorRef={props.anchorRef}
      onRequestClose={onClose}
      accessibilityLabel={title}
      testID={testID}
    >
      {rows}
    </DropDownMenu>
  );
}

const styles = StyleSheet.create({
  notice: { paddingHorizontal: spacing.s0100, paddingBottom: spacing.s0100 },
});
