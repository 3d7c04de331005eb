import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Button, CoreText, type CoreTextProps, loadFailureMessages, spacing } from '#app/components';

interface CategoryTabMessageProps {
  text: string;
  detail?: string;
  action?: { label: string; onPress(): void; testID?: string };
  illustration?: ReactNode;
  color?: CoreTextProps['color'];
  testID?: string;
}

/** The empty or failed state of a category's tab. */
export function CategoryTabMessage({
  text,
  detail,
  action,
  illustration,
  color,
  testID,
}: CategoryTabMessageProps) {
  return (
    <View style={styles.column} testID={testID}>
      {illustration && <View style={styles.illustration}>{illustration}</View>}
      <CoreText color={color} textAlign="center">
        {text}
      </CoreText>
      {!!detail && (
        <View style={styles.detail}>
          <CoreText color={color} textAlign="center">
            {detail}
          </CoreText>
        </View>
      )}
      {action && (
        <View style={styles.action}>
          <Button onPress={action.onPress} testID={action.testID}>
            {action.label}
          </Button>
        </View>
      )}
    </View>
  );
}

interface CategoryTabFailureProps
  extends Required<Pick<CategoryTabMessageProps, 'text' | 'illustration' | 'testID'>> {
  onRetry(): void;
}

/** Says what failed to load, and offers to load it again. */
export function CategoryTabFailure({ onRetry, ...props }: CategoryTabFailureProps) {
  const { formatMessage } = useIntl();
  return (
    <CategoryTabMessage
      {...props}
      detail={formatMessage(loadFailureMessages.hint)}
      action={{ label: formatMessage(loadFailureMessages.retry), onPress: onRetry }}
    />
  );
}

const styles = StyleSheet.create({
  column: { alignItems: 'center', padding: spacing.s0200 },
  illustration: { marginBottom: spacing.s0200 },
  detail: { marginTop: spacing.s0100 },
  action: { marginTop: spacing.s0150 },
});
