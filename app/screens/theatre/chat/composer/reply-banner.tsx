/*
 * Draws the strip that names whom the viewer is replying to, with a button to stop. It keeps no
 * state: target and preview come in as props and a press only calls `onCancel`, so the owner must
 * clear the reply to make the strip go away.
 */
import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import type { ReplyTarget } from '#app/chat-lines';
import { CoreText, defineMessages, IconButton, IconClose, IconReply, spacing } from '#app/components';
import { formatDisplayName } from '#app/platform';

const messages = defineMessages({
  replyingTo: { id: 'ReplyBanner.replyingTo', defaultMessage: 'Replying to @{displayName}' },
  cancel: { id: 'ReplyBanner.cancel', defaultMessage: 'Stop replying' },
});

/**
 * Icon and button stay at the top beside a preview, which can be taller than they are. Without a
 * preview, `oneLine` comes later in the style list, overrides `alignItems` and centres them on the
 * name.
 */
const styles = StyleSheet.create({
  banner: { flexDirection: 'row', alignItems: 'flex-start', gap: spacing.s0100 },
  oneLine: { alignItems: 'center' },
  icon: { paddingTop: 2 },
  content: { flex: 1, gap: spacing.s0025, paddingBottom: spacing.s0050 },
});

export interface ReplyBannerProps {
  target: ReplyTarget;
  /** The message being replied to, unless it is already visible. */
  preview: ReactNode;
  onCancel(): void;
}

export function ReplyBanner({ target, preview, onCancel }: ReplyBannerProps) {
  const { formatMessage } = useIntl();
  const displayName = formatDisplayName(target.parentUserLogin, target.parentDisplayName);
  return (
    <View style={[styles.banner, !preview && styles.oneLine]} testID="reply-banner">
      <View style={styles.icon}>
        <IconReply size={16} fillColor="textAlt2" />
      </View>
      <View style={styles.content}>
        <CoreText type="caption" bold numberOfLines={1}>
          {formatMessage(messages.replyingTo, { displayName })}
        </CoreText>
        {preview}
      </View>
      <IconButton
        size="small"
        icon={<IconClose size={16} fillColor="textAlt" />}
        accessibilityLabel={formatMessage(messages.cancel)}
        onPress={onCancel}
        testID="reply-banner-cancel"
      />
    </View>
  );
}
