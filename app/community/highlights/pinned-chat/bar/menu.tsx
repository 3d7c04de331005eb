/*
 * Draws a moderator's menu for a pin and words the errors of its requests. `PinMenu` opens on the
 * list of actions, and choosing to change the time swaps that list for the times in the same
 * place. The rows just call back; `PinnedMessageBar` sends the request and closes the menu. Its
 * snackbar and `MutationErrorState` both take their text from `formatPinnedChatError`, so an error
 * reads the same in either.
 */
import { useState } from 'react';
import { type IntlShape, useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreInteractive, CoreText, createThemeStyles, StatusText, spacing, useTheme } from '#app/components';
import { messages } from './messages';

/**
 * Shown in minutes but reported in seconds: the row for 5 minutes passes 300.
 */
const UNPIN_AFTER_MINUTES = [1, 5, 10, 30];

interface MenuRowProps {
  label: string;
  onPress(): void;
  destructive?: boolean;
  testID: string;
}

/**
 * `press` carries `onPress` and `testID` on to the touchable.
 */
export function MenuRow({ label, destructive = false, ...press }: MenuRowProps) {
  const styles = stylesOf(useTheme());
  return (
    <CoreInteractive {...press} style={({ pressed }) => [styles.row, pressed && styles.pressed]}>
      <CoreText color={destructive ? 'error' : 'base'}>{label}</CoreText>
    </CoreInteractive>
  );
}

interface PinMenuProps {
  onUnpin(): void;
  onDelete(): void;
  /** Unpins the message after some seconds; without `seconds`, the pin stays until somebody unpins it. */
  onUnpinAfter(seconds?: number): void;
}

/**
 * The last row calls back without a number, which is how "until unpinned" is told from a time.
 */
function UnpinAfterMenu({ onUnpinAfter }: Pick<PinMenuProps, 'onUnpinAfter'>) {
  const { formatMessage } = useIntl();
  return (
    <>
      {UNPIN_AFTER_MINUTES.map((minutes) => (
        <MenuRow
          key={minutes}
          label={formatMessage(messages.unpinAfterMinutes, { minutes })}
          onPress={() => onUnpinAfter(minutes * 60)}
          testID={`pinned-chat-unpin-after-${minutes}`}
        />
      ))}
      <MenuRow
        label={formatMessage(messages.keepPinned)}
        onPress={() => onUnpinAfter()}
        testID="pinned-chat-unpin-never"
      />
    </>
  );
}

/** A moderator's actions on a pin. */
export function PinMenu({ onUnpin, onDelete, onUnpinAfter }: PinMenuProps) {
  const { formatMessage } = useIntl();
  const styles = stylesOf(useTheme());
  // Lives as long as the menu is mounted, so a menu that is closed and opened again starts with
  // the actions.
  const [isChoosingTime, setChoosingTime] = useState(false);
  return (
    <View style={styles.menu} testID="pinned-chat-menu">
      {isChoosingTime ? (
        <UnpinAfterMenu onUnpinAfter={onUnpinAfter} />
      ) : (
        <>
          <MenuRow
            label={formatMessage(messages.changeTime)}
            onPress={() => setChoosingTime(true)}
            testID="pinned-chat-change-time"
          />
          <MenuRow label={formatMessage(messages.unpin)} onPress={onUnpin} testID="pinned-chat-unpin" />
          <MenuRow
            label={formatMessage(messages.delete)}
            onPress={onDelete}
            destructive
            testID="pinned-chat-delete"
          />
        </>
      )}
    </View>
  );
}

/**
 * Expects a code that stands for a failure: one other than the two known here gets the general
 * message, and so would an empty one. Callers therefore check for an error first.
 */
export function formatPinnedChatError(
  { formatMessage }: IntlShape,
  error: string,
  creatorName: string,
): string {
  if (error === 'forbidden') return formatMessage(messages.forbidden, { creatorName });
  return formatMessage(error === 'rate_limited' ? messages.rateLimited : messages.failed);
}

/**
 * Stays inside the card, unlike the snackbar, for as long as the host keeps reporting the error.
 */
export function MutationErrorState({
  error,
  channelLogin = '',
  testID,
}: {
  error: string;
  channelLogin?: string;
  testID: string;
}) {
  const intl = useIntl();
  const styles = stylesOf(useTheme());
  return (
    <View style={styles.menu} testID={testID}>
      <CoreText bold>{intl.formatMessage(messages.unableToUpdate)}</CoreText>
      <StatusText type="caption" color="alt">
        {formatPinnedChatError(intl, error, channelLogin)}
      </StatusText>
    </View>
  );
}

const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    menu: {
      paddingTop: spacing.s0050,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderColor: colors.borderBase,
    },
    row: { minHeight: 44, justifyContent: 'center' },
    pressed: { backgroundColor: colors.backgroundElevation1 },
  }),
);
