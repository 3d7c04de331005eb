import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { BottomSheet, spacing } from '#app/components';
import type { TrackInteraction } from './tracking';

/** A sheet holds one flow: unmount it after `onClosed`. */
export interface VerificationSheetProps {
  visible: boolean;
  onClose(): void;
  onClosed(): void;
  userId: string;
  /** Also called when the service confirms after the sheet has closed. */
  onVerified(): void;
  trackInteraction: TrackInteraction;
}

interface FrameProps extends Pick<VerificationSheetProps, 'visible' | 'onClose' | 'onClosed'> {
  title: string;
  testID: string;
  children: ReactNode;
}

const styles = StyleSheet.create({ column: { gap: spacing.s0150, paddingTop: spacing.s0100 } });

export function VerificationSheet({ visible, onClose, onClosed, title, testID, children }: FrameProps) {
  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      onClosed={onClosed}
      title={title}
      headerActionsEnd={<BottomSheet.HeaderCloseAction onPress={onClose} />}
      avoidKeyboard
      testID={testID}
    >
      <View style={styles.column}>{children}</View>
    </BottomSheet>
  );
}
