import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';

const styles = StyleSheet.create({ body: { flexGrow: 1, width: '100%' } });

interface RewardCenterBodyProps {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** The body of a reward sheet. Its minimum height keeps the sheet from jumping between steps. */
export function RewardCenterBody({ children, style, testID }: RewardCenterBodyProps) {
  const { height } = useWindowDimensions();
  return (
    <View style={[styles.body, { minHeight: height / 2 }, style]} testID={testID}>
      {children}
    </View>
  );
}
