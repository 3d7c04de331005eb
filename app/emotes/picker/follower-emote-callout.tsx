/*
 * Shows a one-line notice with a button beside it. The subscription flag picks the message, and
 * the channel's name is filled into either one. Nothing here remembers a dismissal: the notice
 * stays until the parent stops rendering it in response to onDismiss.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Button, CoreText, createThemeStyles, defineMessages, spacing, useTheme } from '#app/components';

/**
 * In ICU message syntax a doubled apostrophe prints as one, so the creatorName "Mochi" gives
 * "Mochi's channel".
 */
const messages = defineMessages({
  subscriber: {
    id: 'FollowerEmoteCallout.subscriber',
    defaultMessage: "Subscribers can now use {creatorName}''s emotes in all channels.",
  },
  follower: {
    id: 'FollowerEmoteCallout.follower',
    defaultMessage: "Follower emotes can only be used in {creatorName}''s channel.",
  },
  dismiss: { id: 'FollowerEmoteCallout.dismiss', defaultMessage: 'Got it' },
});

/**
 * The message's flex of 1 gives it the width that the button leaves, so a long channel name wraps
 * instead of pushing the button out of the row.
 */
const stylesOf = createThemeStyles(({ colors, radii }) =>
  StyleSheet.create({
    callout: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: spacing.s0100,
      marginHorizontal: spacing.s0100,
      marginVertical: spacing.s0050,
      padding: spacing.s0100,
      borderRadius: radii.medium,
      backgroundColor: colors.backgroundElevation2,
    },
    message: { flex: 1 },
  }),
);

interface FollowerEmoteCalloutProps {
  channelName: string;
  isSubscribed: boolean;
  onDismiss(): void;
}

/** Explains where a channel's follower emotes can be used. */
export function FollowerEmoteCallout({ channelName, isSubscribed, onDismiss }: FollowerEmoteCalloutProps) {
  const { formatMessage } = useIntl();
  const styles = stylesOf(useTheme());
  return (
    <View style={styles.callout} testID="follower-emote-callout">
      <View style={styles.message}>
        <CoreText type="caption" testID="follower-emote-callout-message">
          {formatMessage(isSubscribed ? messages.subscriber : messages.follower, {
            creatorName: channelName,
          })}
        </CoreText>
      </View>
      <Button variant="secondary" size="small" onPress={onDismiss} testID="follower-emote-callout-dismiss">
        {formatMessage(messages.dismiss)}
      </Button>
    </View>
  );
}
