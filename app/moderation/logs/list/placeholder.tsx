import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CoreText, LoadFailure, LoadingSpinner, spacing } from '#app/components';

const styles = StyleSheet.create({
  centred: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s0150,
    overflow: 'hidden',
  },
});

export const LoadingPlaceholder = ({ testID }: { testID: string }) => (
  <View style={styles.centred} testID={`${testID}-loading`}>
    <LoadingSpinner size="large" delay={0} />
  </View>
);

interface TextPlaceholderProps {
  image?: ReactNode;
  text: string;
  onRetry?(): void;
  testID: string;
}

/** Stands in for a list that is empty or failed to load. */
export function TextPlaceholder({ image, text, onRetry, testID }: TextPlaceholderProps) {
  if (onRetry) return <LoadFailure text={text} onRetry={onRetry} testID={testID} />;
  return (
    <View style={styles.centred} testID={testID}>
      {image}
      <CoreText color="alt-2" textAlign="center">
        {text}
      </CoreText>
    </View>
  );
}
