/*
 * Shows a full-screen notice when a push message says that the current channel's streamer is
 * suspended. The message's expiry is converted to the phone's clock and kept in state with the
 * channel's id, and that state alone decides whether the modal is drawn. Continue, a close request
 * from the window and the deadline all end in the same `close`, which clears it.
 */
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { ScrollView, StyleSheet, View } from 'react-native';
import {
  Button,
  CoreImage,
  defineMessages,
  ModalWindow,
  SafeAreaView,
  spacing,
  Title,
  useTheme,
} from '#app/components';
import { clock, endpoints, toPhoneTime, useDeadline } from '#app/platform';
import { useChannel } from '#app/theatre-session';
import { useFlcPubsub } from './account-restrictions';

const IMAGE_PATH = '/dravenne-static-assets/ca4bf77f59dc5d7821da2ae551b0f3e7a87aab78.png';

const messages = defineMessages({
  title: {
    id: 'ChannelConsequence.title',
    defaultMessage: '{username} has been temporarily suspended from streaming',
  },
  dismiss: { id: 'ChannelConsequence.continue', defaultMessage: 'Continue' },
  image: { id: 'ChannelConsequence.image', defaultMessage: 'Restricted' },
});

const styles = StyleSheet.create({
  layer: { flex: 1, padding: spacing.s0300 },
  column: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: spacing.s0200 },
  image: { width: 180, height: 180 },
  title: { maxWidth: 360 },
  footer: { marginTop: spacing.s0200 },
});

/** Says that the streamer has just been suspended, until the viewer continues or the suspension ends. */
export function ChannelConsequenceModal() {
  const { id, displayName } = useChannel();
  const { formatMessage } = useIntl();
  const backgroundColor = useTheme().colors.backgroundBody;
  // Null means nothing to show, while a null `endsAtMs` means a suspension without a known end,
  // which stays until dismissed. The channel's id is stored because this component can outlive a
  // change of channel.
  const [suspension, setSuspension] = useState<{ channelId?: string; endsAtMs: number | null } | null>(null);
  const close = () => setSuspension(null);
  useFlcPubsub({
    currentUserID: null,
    channelID: id,
    onChannelFLC({ kind, expiresAt }) {
      // Other kinds of consequence leave a notice that is already open untouched.
      if (kind !== 'STREAMING') return;
      // A missing expiry is parsed as '', which gives NaN; `|| null` keeps a NaN out of the state,
      // where comparisons with it would all be false.
      const endsAtMs = toPhoneTime(Date.parse(expiresAt ?? '')) || null;
      // A message whose end has already passed clears the notice instead of opening one, so a late
      // message can't flash the modal. An end equal to the present counts as passed.
      setSuspension(endsAtMs !== null && endsAtMs <= clock().now() ? null : { channelId: id, endsAtMs });
    },
  });
  useDeadline(suspension?.endsAtMs, close);
  // Hides a suspension that belongs to the previous channel. The return has to come after the
  // hooks above, which must run on every render.
  if (!suspension || suspension.channelId !== id) return null;

  const title = formatMessage(messages.title, { username: displayName });
  return (
    <ModalWindow
      opensByItself
      animation="fade"
      accessibilityLabel={title}
      onRequestClose={close}
      testID="channel-consequence"
    >
      <SafeAreaView accessibilityViewIsModal style={[styles.layer, { backgroundColor }]}>
        <ScrollView contentContainerStyle={styles.column}>
          <CoreImage
            src={endpoints().staticAssets + IMAGE_PATH}
            alt={formatMessage(messages.image)}
            style={styles.image}
          />
          <View style={styles.title}>
            <Title textAlign="center">{title}</Title>
          </View>
          <View style={styles.footer}>
            <Button onPress={close}>{formatMessage(messages.dismiss)}</Button>
          </View>
        </ScrollView>
      </SafeAreaView>
    </ModalWindow>
  );
}
