/*
 * Centres a heading, a body text and a retry button in the space its parent gives it. Texts,
 * background and the retry action come from the caller, and it keeps no state, so it stays until
 * the parent renders something else.
 */
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../theme';
import { Button } from './button';
import { CoreText } from './core-text';
import { Layout } from './layout';

interface CrashFallbackLayoutProps {
  heading: string;
  body: string;
  retryLabel: string;
  onRetry(): void;
  backgroundColor: string;
  /**
   * Also the prefix for the parts: `card` gives `card-heading`, `card-body` and `card-retry`.
   */
  testID: string;
}

/** The fallback layout for a crashed app, screen or card. */
export function CrashFallbackLayout(props: CrashFallbackLayoutProps) {
  const { heading, body, retryLabel, onRetry, backgroundColor, testID } = props;
  const { spacing } = useTheme();
  return (
    <View testID={testID} style={[styles.fill, { backgroundColor, paddingHorizontal: spacing.s0200 }]}>
      <CoreText bold accessibilityRole="header" textAlign="center" testID={`${testID}-heading`}>
        {heading}
      </CoreText>
      <Layout marginTop="s0050">
        <CoreText color="alt-2" textAlign="center" testID={`${testID}-body`}>
          {body}
        </CoreText>
      </Layout>
      <Layout marginTop="s0100">
        <Button variant="primary" onPress={onRetry} testID={`${testID}-retry`}>
          {retryLabel}
        </Button>
      </Layout>
    </View>
  );
}

/**
 * `alignItems` also keeps the button as wide as its label instead of stretching it.
 */
const styles = StyleSheet.create({
  fill: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
