/*
 * Listens for the viewer's recovered streaks and shows a card with the avatar, the new count and a
 * thank-you line for the matching channel. A single state value drives it: a message sets the
 * count, which mounts the card and its depleting bar, and the bar's end clears the count, which
 * unmounts both.
 */
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, Text, View } from 'react-native';
import { Avatar, CoreText, defineMessages, IconWhatsHot, radii, StatusText } from '#app/components';
import { DepletingBar } from '../../card-kit';
import { useOnStreakRecovered } from './suspended';

const messages = defineMessages({
  saved: { id: 'WatchStreak.saved', defaultMessage: 'You saved your Watch Streak!' },
});

/**
 * The bar is the card's only timer: nothing else here sets `streak` back to null.
 */
const SHOWN_SECONDS = 8;
/**
 * Shared by the icon and the number, which both sit on the white chip.
 */
const CHIP_COLOR = '#0e0e10';

interface RecoveryNotificationProps {
  channelID: string;
  login: string | null | undefined;
  profileImageURL: string | null | undefined;
}

/** Shows for a few seconds when the viewer's streak in this channel has been saved. */
export function WatchStreakRecoveryNotification({
  channelID,
  login,
  profileImageURL,
}: RecoveryNotificationProps) {
  const { formatMessage } = useIntl();
  // The count as the message carries it, a string. Null means that no card is shown.
  const [streak, setStreak] = useState<string | null>(null);
  // The topic belongs to the viewer, not to a channel, so recoveries in other channels arrive here
  // too and must be filtered out.
  useOnStreakRecovered(({ channel_id, watch_streak_value }) => {
    if (channel_id === channelID) setStreak(watch_streak_value);
  });
  if (streak === null) return null;
  return (
    <View style={styles.card} testID="watch-streak-recovery">
      <View style={styles.row}>
        <View>
          <Avatar size={32} alt="" userLogin={login} src={profileImageURL} />
          <View style={styles.chip}>
            <IconWhatsHot size={12} fillColor={CHIP_COLOR} />
            <CoreText type="caption" bold maxFontSizeMultiplier={1}>
              <Text style={styles.value}>{streak}</Text>
            </CoreText>
          </View>
        </View>
        <View style={styles.message}>
          <StatusText type="caption" bold color="overlay">
            {formatMessage(messages.saved)}
          </StatusText>
        </View>
      </View>
      <DepletingBar
        durationSeconds={SHOWN_SECONDS}
        color="#ffffff"
        onDone={() => setStreak(null)}
        testID="watch-streak-recovery-bar"
      />
    </View>
  );
}

/**
 * The chip is positioned against the view around the avatar, and its negative offsets let it hang
 * over the lower right corner.
 */
const styles = StyleSheet.create({
  card: {
    alignSelf: 'flex-start',
    maxWidth: '100%',
    padding: 8,
    gap: 8,
    borderRadius: 6,
    backgroundColor: '#5c16c5',
    boxShadow: '0 12px 16px rgba(0, 0, 0, 0.5)',
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  chip: {
    position: 'absolute',
    right: -6,
    bottom: -3,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 3,
    borderRadius: radii.rounded,
    backgroundColor: '#ffffff',
  },
  value: { color: CHIP_COLOR },
  message: { flexShrink: 1 },
});
