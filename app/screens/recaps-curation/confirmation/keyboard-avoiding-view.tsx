import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useKeyboardHeight } from '#app/components';

/** Keeps its content inside the safe area and above the keyboard. */
export function ConfirmationKeyboardAvoidingView({ children }: { children: ReactNode }) {
  const { top, bottom, left, right } = useSafeAreaInsets();
  const paddingBottom = Math.max(bottom, useKeyboardHeight());
  return (
    <View style={[styles.fill, { paddingTop: top, paddingLeft: left, paddingRight: right, paddingBottom }]}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
