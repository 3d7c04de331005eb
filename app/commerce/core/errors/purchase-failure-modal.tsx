import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  Button,
  CoreText,
  defineMessages,
  ModalWindow,
  radii,
  spacing,
  TouchArea,
  useTheme,
} from '#app/components';
import { useAnnouncement } from '#app/platform';
import { announcementOf, getPurchaseErrorContent, type PurchaseErrorType } from './content';

const messages = defineMessages({
  close: { id: 'PurchaseFailureModal.close', defaultMessage: 'Close' },
});

const styles = StyleSheet.create({
  overlay: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24 },
  card: {
    width: '100%',
    minWidth: 280,
    maxWidth: 420,
    gap: spacing.s0200,
    padding: spacing.s0300,
    borderWidth: 1,
    borderRadius: radii.large,
  },
});

export interface PurchaseFailureModalProps {
  show: boolean;
  errorType?: PurchaseErrorType;
  onClose(): void;
}

/** Says why a store purchase failed, above every sheet. */
export const PurchaseFailureModal = ({ show, ...props }: PurchaseFailureModalProps) =>
  show ? <OpenModal {...props} /> : null;

function OpenModal({ errorType, onClose }: Omit<PurchaseFailureModalProps, 'show'>) {
  const intl = useIntl();
  const { colors } = useTheme();
  const content = getPurchaseErrorContent(intl, errorType);
  const [announcement] = useState(announcementOf(content));
  useAnnouncement(announcement);
  return (
    <ModalWindow accessibilityLabel={content.title} animation="fade" onRequestClose={onClose}>
      <View accessibilityViewIsModal style={styles.overlay} testID="purchase-failure-overlay">
        <TouchArea
          onPress={onClose}
          style={[StyleSheet.absoluteFill, { backgroundColor: colors.backgroundOverlay }]}
          testID="purchase-failure-modal-backdrop"
        />
        <View
          style={[styles.card, { backgroundColor: colors.backgroundBody, borderColor: colors.borderBase }]}
          testID="purchase-failure-modal"
        >
          <CoreText bold accessibilityRole="header" testID="purchase-failure-modal-title">
            {content.title}
          </CoreText>
          <CoreText muted testID="purchase-failure-modal-message">
            {content.message}
          </CoreText>
          <Button variant="primary" fullWidth onPress={onClose} testID="purchase-failure-modal-close">
            {intl.formatMessage(messages.close)}
          </Button>
        </View>
      </View>
    </ModalWindow>
  );
}
