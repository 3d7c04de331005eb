import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { View } from 'react-native';
import { CoreText, defineMessages } from '#app/components';

const messages = defineMessages({
  agreement: { id: 'uYNx3U', defaultMessage: 'By gifting, you agree to {termsLink}' },
  hint: { id: 'sXPsrN', defaultMessage: "Opens Vexora's Terms of Sale" },
});

const ACTIONS = [{ name: 'activate' }];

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
    <View
      accessible
      accessibilityRole="link"
      accessibilityHint={formatMessage(messages.hint)}
      aria-disabled={disabled}
      accessibilityActions={ACTIONS}
      onAccessibilityAction={({ nativeEvent }) => {
        if (nativeEvent.actionName === 'activate' && !disabled) onActivate();
      }}
      testID={`${testID}-gift-legal`}
    >
      <CoreText type="caption" color="alt-2">
        {formatMessage(messages.agreement, { termsLink })}
      </CoreText>
    </View>
  );
}
