import { useApolloClient } from '@apollo/client/react';
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button, CoreText, ModalWindow, radii, SafeAreaView, spacing, useTheme } from '#app/components';
import { endpoints, links, noop, useErrorReporter } from '#app/platform';
import { DELETE_SAFETY_NOTIFICATION_MUTATION } from './documents';
import { reportSafetyFailure, useSafetyNotices } from './feed';
import { messages } from './messages';
import { useUsageLimitGateActive } from './usage-limit-gate';

export const APPEALS_PORTAL_URL = endpoints().appeals;

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: spacing.s0300 },
  panel: {
    width: '100%',
    maxWidth: 360,
    gap: spacing.s0150,
    padding: spacing.s0300,
    borderRadius: radii.extraLarge,
  },
  actions: { gap: spacing.s0100, marginTop: spacing.s0100 },
});

/** The notice that the viewer's account is restricted. `dismiss` hides it at once and deletes it on the service. */
export function useSafetyFlcModal(userId: string) {
  const client = useApolloClient();
  const errorReporter = useErrorReporter();
  const [dismissedIds, setDismissedIds] = useState<readonly string[]>([]);
  const notices = useSafetyNotices(userId, 'account_restriction');

  function dismiss(id: string): void {
    setDismissedIds((ids) => [...ids, id]);
    // After a failure the notice returns at the next start.
    client
      .mutate({ mutation: DELETE_SAFETY_NOTIFICATION_MUTATION, variables: { input: { id } } })
      .catch((error) =>
        reportSafetyFailure(errorReporter, error, 'SafetyNotifications_DeleteNotification', 'dismiss'),
      );
  }
  return { modal: notices.find((notice) => !dismissedIds.includes(notice.notificationId)) ?? null, dismiss };
}

interface FLCErrorModalProps {
  title: string;
  subtitle: string;
  onClose(): void;
}

export function FLCErrorModal({ title, subtitle, onClose }: FLCErrorModalProps) {
  const { formatMessage } = useIntl();
  const backgroundColor = useTheme().colors.backgroundFloat;
  return (
    <View style={[styles.panel, { backgroundColor }]} testID="flc-error-modal">
      <CoreText type="title" bold accessibilityRole="header" textAlign="center">
        {title || formatMessage(messages.flcGenericTitle)}
      </CoreText>
      <CoreText color="alt" textAlign="center">
        {subtitle || formatMessage(messages.flcGenericSubtitle)}
      </CoreText>
      <View style={styles.actions}>
        <Button fullWidth onPress={() => void links().openURL(APPEALS_PORTAL_URL).catch(noop)}>
          {formatMessage(messages.flcViewViolation)}
        </Button>
        <Button fullWidth variant="secondary" onPress={onClose}>
          {formatMessage(messages.flcClose)}
        </Button>
      </View>
    </View>
  );
}

function FLCModalPresentation(props: FLCErrorModalProps) {
  const { formatMessage } = useIntl();
  const backgroundColor = useTheme().colors.backgroundOverlay;
  return (
    <ModalWindow
      opensByItself
      animation="fade"
      accessibilityLabel={formatMessage(messages.flcModalLabel)}
      onRequestClose={props.onClose}
    >
      <SafeAreaView
        accessibilityViewIsModal
        style={[styles.fill, { backgroundColor }]}
        testID="flc-notification-overlay"
      >
        <ScrollView contentContainerStyle={styles.content}>
          <FLCErrorModal {...props} />
        </ScrollView>
      </SafeAreaView>
    </ModalWindow>
  );
}

export function FLCModalGate({ userId }: { userId: string }) {
  const { modal, dismiss } = useSafetyFlcModal(userId);
  // Nothing may open above the usage limit's takeover.
  const isTimeUp = useUsageLimitGateActive();
  if (!modal || isTimeUp) return null;
  return (
    <FLCModalPresentation
      title={modal.title}
      subtitle={modal.subtitle}
      onClose={() => dismiss(modal.notificationId)}
    />
  );
}
