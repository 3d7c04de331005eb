import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  Button,
  CoreText,
  createThemeStyles,
  defineMessages,
  ModalWindow,
  radii,
  spacing,
  useTheme,
} from '#app/components';
import { getPurchaseErrorContent, type PurchaseErrorType } from '../core';

export const zibsPurchaseErrorMessages = defineMessages({
  title: { id: '1reKvx', defaultMessage: 'Purchase failed' },
});

const messages = defineMessages({
  failed: { id: 'O/MBco', defaultMessage: 'There was an error processing your purchase. Please try again.' },
  cannotBuyTitle: { id: 'ZibsCannotBuy.title', defaultMessage: 'Purchase Unavailable' },
  cannotBuy: { id: 'ZibsCannotBuy.body', defaultMessage: 'This device is unable to make payments.' },
  close: { id: '86n74M', defaultMessage: 'Close' },
});

const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    backdrop: {
      flex: 1,
      alignItems: 'center',
      justifyContent: 'center',
      padding: spacing.s0300,
      backgroundColor: colors.backgroundOverlay,
    },
    card: {
      width: '100%',
      minWidth: 280,
      maxWidth: 560,
      padding: spacing.s0300,
      borderWidth: 1,
      borderRadius: radii.large,
      borderColor: colors.borderBase,
      backgroundColor: colors.backgroundBase,
    },
    content: { gap: spacing.s0150 },
  }),
);

interface HeaderDialogProps {
  visible: boolean;
  title: string;
  /** Called for the back action and the escape gesture. A tap on the backdrop does nothing. */
  onDismiss(): void;
  testID: string;
  children: ReactNode;
}

function HeaderDialog({ visible, title, onDismiss, testID, children }: HeaderDialogProps) {
  const styles = stylesOf(useTheme());
  if (!visible) return null;
  return (
    <ModalWindow opensByItself accessibilityLabel={title} animation="fade" onRequestClose={onDismiss}>
      <View
        accessibilityViewIsModal
        onAccessibilityEscape={onDismiss}
        style={styles.backdrop}
        testID={`${testID}-backdrop`}
      >
        <View accessibilityRole="alert" style={styles.card} testID={testID}>
          {children}
        </View>
      </View>
    </ModalWindow>
  );
}

interface ContentProps {
  onClose(): void;
  closeTestID: string;
}

function Notice({ title, body, onClose, closeTestID }: ContentProps & { title: string; body: string }) {
  const { formatMessage } = useIntl();
  const styles = stylesOf(useTheme());
  return (
    <View style={styles.content}>
      <CoreText type="title" bold accessibilityRole="header">
        {title}
      </CoreText>
      <CoreText color="alt-2">{body}</CoreText>
      <Button fullWidth onPress={onClose} testID={closeTestID}>
        {formatMessage(messages.close)}
      </Button>
    </View>
  );
}

export function ZibsPurchaseErrorContent(props: ContentProps) {
  const { formatMessage } = useIntl();
  return (
    <Notice
      {...props}
      title={formatMessage(zibsPurchaseErrorMessages.title)}
      body={formatMessage(messages.failed)}
    />
  );
}

function CannotBuyContent(props: ContentProps) {
  const { formatMessage } = useIntl();
  return (
    <Notice
      {...props}
      title={formatMessage(messages.cannotBuyTitle)}
      body={formatMessage(messages.cannotBuy)}
    />
  );
}

export type ZibsProblem = 'cannot-buy' | 'failed' | 'owned' | 'not-booked';

/** What the other features say, too. */
const SHARED_CONTENT: [ZibsProblem, PurchaseErrorType][] = [
  ['owned', 'ALREADY_OWNED'],
  ['not-booked', 'NOT_BOOKED'],
];

interface ZibsProblemDialogsProps {
  problem: ZibsProblem | null;
  onClose(): void;
  testID: string;
}

/** Says that the device can't pay, or why a purchase failed. */
export function ZibsProblemDialogs({ problem, onClose, testID }: ZibsProblemDialogsProps) {
  const intl = useIntl();
  const { formatMessage } = intl;
  return (
    <>
      <HeaderDialog
        visible={problem === 'cannot-buy'}
        title={formatMessage(messages.cannotBuyTitle)}
        onDismiss={onClose}
        testID={`${testID}-cannot-buy`}
      >
        <CannotBuyContent onClose={onClose} closeTestID={`${testID}-cannot-buy-close`} />
      </HeaderDialog>
      <HeaderDialog
        visible={problem === 'failed'}
        title={formatMessage(zibsPurchaseErrorMessages.title)}
        onDismiss={onClose}
        testID={`${testID}-purchase-error`}
      >
        <ZibsPurchaseErrorContent onClose={onClose} closeTestID={`${testID}-purchase-error-close`} />
      </HeaderDialog>
      {SHARED_CONTENT.map(([name, type]) => {
        const { title, message } = getPurchaseErrorContent(intl, type);
        return (
          <HeaderDialog
            key={name}
            visible={problem === name}
            title={title}
            onDismiss={onClose}
            testID={`${testID}-${name}`}
          >
            <Notice title={title} body={message} onClose={onClose} closeTestID={`${testID}-${name}-close`} />
          </HeaderDialog>
        );
      })}
    </>
  );
}
