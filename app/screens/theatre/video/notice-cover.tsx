import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { commonColors, StatusText, spacing, ThemeRegion } from '#app/components';
import { CORVALE_H_INSET } from '../dvr';

export interface NoticeCoverProps {
  message: string;
  /** The buttons, the primary one first. */
  children: ReactNode;
  /** Takes up the room of what covers the video's lower part. */
  below?: ReactNode;
  testID: string;
}

/** Dims the video under a message and its buttons. Touches outside the buttons pass through. */
export function NoticeCover({ message, children, below, testID }: NoticeCoverProps) {
  const { left, right } = useSafeAreaInsets();
  const padding = { paddingLeft: CORVALE_H_INSET + left, paddingRight: CORVALE_H_INSET + right };
  return (
    <View style={StyleSheet.absoluteFill} pointerEvents="box-none" testID={testID}>
      <View style={styles.scrim} pointerEvents="none" aria-hidden testID={`${testID}-scrim`} />
      <ThemeRegion theme="dark" style={[styles.content, padding]} pointerEvents="box-none">
        <View testID={`${testID}-message`}>
          <StatusText bold colorOverride="white" textAlign="center" accessibilityRole="header">
            {message}
          </StatusText>
        </View>
        <View style={styles.actions}>{children}</View>
        {below}
      </ThemeRegion>
    </View>
  );
}

const styles = StyleSheet.create({
  scrim: { ...StyleSheet.absoluteFill, backgroundColor: commonColors.black, opacity: 0.7 },
  content: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s0200,
    backgroundColor: 'transparent',
  },
  actions: {
    flexDirection: 'row-reverse',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: spacing.s0100,
  },
});
