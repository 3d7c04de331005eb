import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { View } from 'react-native';
import { CoreLink, CoreText, defineMessages, PRESS_ACTIONS, TouchArea } from '#app/components';

const messages = defineMessages({
  agreement: { id: 'uYNx3U', defaultMessage: 'By gifting, you agree to {termsLink}' },
  // The link in "By gifting, you agree to {termsLink}", and nowhere else.
  terms: { id: 'GiftTermsLink.label', defaultMessage: "Vexora's Terms of Sale" },
  hint: { id: 'sXPsrN', defaultMessage: "Opens Vexora's Terms of Sale" },
});

/** The link that a `GiftLegalFootnote` takes. */
export const GiftTermsLink = (props: { onPress(): void; testID?: string }) => (
  <CoreLink {...props}>{useIntl().formatMessage(messages.terms)}</CoreLink>
);

export interface GiftLegalFootnoteProps {
  disabled?: boolean;
  onActivate(): void;
  termsLink: ReactNode;
  testID: string;
}

/** The terms of a gift. Screen readers get the whole sentence as one link. */
export function GiftLegalFootnote({
  disabled = false,
  onActivate,
  termsLink,
  testID,
}: GiftLegalFootnoteProps) {
  const { formatMessage } = useIntl();
  return (
    <TouchArea onPress={disabled ? undefined : onActivate} hitSlop={12}>
      <View
        accessible
        accessibilityRole="link"
        accessibilityHint={formatMessage(messages.hint)}
        aria-disabled={disabled}
        accessibilityActions={PRESS_ACTIONS}
        onAccessibilityAction={({ nativeEvent }) => {
          if (nativeEvent.actionName === 'activate' && !disabled) onActivate();
        }}
        onAccessibilityTap={disabled ? undefined : onActivate}
        testID={`${testID}-gift-legal`}
      >
        <CoreText type="caption" color="alt-2">
          {formatMessage(messages.agreement, { termsLink })}
        </CoreText>
      </View>
    </TouchArea>
  );
}
