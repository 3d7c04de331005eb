import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { Button, Title } from '../core';
import { radii, spacing, useTheme } from '../theme';
import { Scrim, useAppear } from './appear';
import { messages } from './messages';
import { ModalWindow } from './modal-window';

const styles = StyleSheet.create({
  layer: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: spacing.s0300 },
  card: {
    width: '100%',
    maxWidth: 360,
    maxHeight: '100%',
    gap: spacing.s0100,
    padding: spacing.s0250,
    borderWidth: 1,
    borderRadius: radii.extraLarge,
  },
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    gap: spacing.s0100,
    marginTop: spacing.s0100,
  },
});

export interface ConfirmationDialogProps {
  show: boolean;
  title?: string;
  children?: ReactNode;
  actionButtonProps: { label?: string; onAction: () => void; variant?: 'destructive' };
  cancelButtonProps?: { label?: string };
  /** Called when the dialog should close, also right after its action. */
  onRequestClose: () => void;
  testID?: string;
}

export function ConfirmationDialog({
  show,
  title,
  children,
  actionButtonProps: action,
  cancelButtonProps: cancel,
  onRequestClose,
  testID,
}: ConfirmationDialogProps) {
  const { colors, shadows } = useTheme();
  const { formatMessage } = useIntl();
  const appear = useAppear();
  if (!show) return null;
  return (
    <ModalWindow
      accessibilityLabel={title ?? formatMessage(messages.confirm)}
      onRequestClose={onRequestClose}
      testID={testID}
    >
      <Scrim onPress={onRequestClose} />
      <View pointerEvents="box-none" style={styles.layer}>
        <Animated.View
          style={[
            styles.card,
            {
              backgroundColor: colors.backgroundFloat,
              borderColor: colors.borderBase,
              boxShadow: shadows.elevation5,
            },
            appear,
          ]}
        >
          {title !== undefined && <Title size="title">{title}</Title>}
          {children}
          <View style={styles.buttons}>
            <Button variant="secondary" onPress={onRequestClose} testID={testID && `${testID}-cancel`}>
              {cancel?.label ?? formatMessage(messages.cancel)}
            </Button>
            <Button
              variant={action.variant === 'destructive' ? 'alert' : 'primary'}
              onPress={() => {
                action.onAction();
                onRequestClose();
              }}
              testID={testID && `${testID}-action`}
            >
              {action.label ?? formatMessage(messages.confirm)}
            </Button>
          </View>
        </Animated.View>
      </View>
    </ModalWindow>
  );
}
