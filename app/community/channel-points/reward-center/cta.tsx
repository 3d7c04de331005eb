import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CoreText, spacing } from '#app/components';

const styles = StyleSheet.create({
  column: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: spacing.s0150 },
  group: { flexGrow: 1, width: '100%' },
  centre: { alignItems: 'center', justifyContent: 'center', paddingVertical: spacing.s0100 },
  row: { width: '100%' },
});

interface RewardCenterCTAProps {
  /** The visual in the centre. */
  children?: ReactNode;
  message?: ReactNode;
  button?: ReactNode;
  /** Fills the centre, behind the visual. */
  overlay?: ReactNode;
  /** What screen readers say in place of the message and the visual. */
  accessibilityLabel?: string;
  testID?: string;
}

/** A call to action: a message, a centred visual and a button. */
export function RewardCenterCTA(props: RewardCenterCTAProps) {
  const { children, message, button, overlay, accessibilityLabel, testID } = props;
  const isGrouped = Boolean(accessibilityLabel);
  return (
    <View style={styles.column} testID={testID}>
      <View style={styles.group} {...(isGrouped && { accessible: true, role: 'group', accessibilityLabel })}>
        <View style={styles.group} aria-hidden={isGrouped}>
          {message ? (
            <View style={styles.row}>
              {typeof message === 'string' ? <CoreText color="alt-2">{message}</CoreText> : message}
            </View>
          ) : null}
          <View style={[styles.group, styles.centre]}>
            {overlay ? (
              <View style={StyleSheet.absoluteFill} pointerEvents="none">
                {overlay}
              </View>
            ) : null}
            {children}
          </View>
        </View>
      </View>
      {button ? <View style={styles.row}>{button}</View> : null}
    </View>
  );
}
