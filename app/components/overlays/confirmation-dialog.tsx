/*
 * Asks the viewer to confirm or cancel something in a centred card above a scrim. The parent owns
 * the visibility: the scrim, the cancel button and the window all report through `onRequestClose`,
 * and the card stays until `show` turns false. `DialogBody` measures the texts and reports when
 * they don't fit, whereupon the picture is given up to make room for them.
 */
import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useKeyedState } from '#app/platform';
import { Button, Title } from '../core';
import { radii, spacing, useTheme } from '../theme';
import { Scrim, useAppear } from './appear';
import { DialogBody } from './dialog-body';
import { messages } from './messages';
import { ModalWindow } from './modal-window';

const MARGIN = spacing.s0300;

const styles = StyleSheet.create({
  layer: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: MARGIN },
  card: {
    width: '100%',
    maxWidth: 360,
    maxHeight: '100%',
    padding: spacing.s0250,
    borderWidth: 1,
    borderRadius: radii.extraLarge,
  },
});

export interface ConfirmationDialogProps {
  show: boolean;
  /**
   * Also names the window for screen readers; without it, the generic confirm text does.
   */
  title?: string;
  /** Below the title. What the viewer decides by comes first: the texts may have to be scrolled. */
  children?: ReactNode;
  /** Above the texts, as long as they show whole. */
  picture?: ReactNode;
  actionButtonProps: { label?: string; onAction: () => void; variant?: 'destructive' };
  cancelButtonProps?: { label?: string };
  /** Called when the dialog should close, also right after its action. */
  onRequestClose: () => void;
  /**
   * The buttons derive theirs from it: "block" gives "block-cancel" and "block-action". Without it
   * they have none.
   */
  testID?: string;
}

export function ConfirmationDialog({
  show,
  title,
  children,
  picture,
  actionButtonProps: action,
  cancelButtonProps: cancel,
  onRequestClose,
  testID,
}: ConfirmationDialogProps) {
  const { colors, shadows } = useTheme();
  const { formatMessage } = useIntl();
  const appear = useAppear();
  const { width, height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  // Keyed by the window's size, on which the fit depends. Within one size it only goes from true
  // to false: if the picture came back as soon as the texts fit without it, they would overflow
  // again, and the two states would alternate.
  const [hasRoom, setHasRoom] = useKeyedState([width, height], true);
  // Has to stay below the hooks, which must run in the same order whether or not the dialog shows.
  if (!show) return null;
  return (
    <ModalWindow
      accessibilityLabel={title ?? formatMessage(messages.confirm)}
      onRequestClose={onRequestClose}
      testID={testID}
    >
      <Scrim onPress={onRequestClose} />
      <View
        pointerEvents="box-none"
        style={[styles.layer, { paddingTop: MARGIN + top, paddingBottom: MARGIN + bottom }]}
      >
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
          <DialogBody
            onOverflow={() => setHasRoom(false)}
            buttons={
              <>
                <Button variant="secondary" onPress={onRequestClose} testID={testID && `${testID}-cancel`}>
                  {cancel?.label ?? formatMessage(messages.cancel)}
                </Button>
                <Button
                  variant={action.variant === 'destructive' ? 'alert' : 'primary'}
                  onPress={() => {
                    // The action runs while the dialog is still open. Closing doesn't wait for a
                    // promise that it may return, and doesn't happen if it throws.
                    action.onAction();
                    onRequestClose();
                  }}
                  testID={testID && `${testID}-action`}
                >
                  {action.label ?? formatMessage(messages.confirm)}
                </Button>
              </>
            }
          >
            {hasRoom && picture}
            {title !== undefined && <Title size="title">{title}</Title>}
            {children}
          </DialogBody>
        </Animated.View>
      </View>
    </ModalWindow>
  );
}
