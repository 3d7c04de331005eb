import { type ReactNode, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { clock } from '#app/platform';
import { DoubleTapShield } from '../core';
import { spacing } from '../theme';

interface DialogBodyProps {
  /** What the viewer decides by comes first, since the end may have to be scrolled to. */
  children?: ReactNode;
  buttons: ReactNode;
  /** "column" for buttons as wide as the dialog. */
  buttonLayout?: 'row' | 'column';
  /** Called when the texts have no room to show whole, which a picture may give back. */
  onOverflow?: () => void;
  testID?: string;
}

/**
 * A dialog's texts above its buttons, in a parent that limits the height. The texts scroll; the buttons always show, and
 * take no tap until the viewer can have seen them.
 */
export function DialogBody({ children, buttons, buttonLayout = 'row', onOverflow, testID }: DialogBodyProps) {
  const heights = useRef({ texts: 0, room: 0 });
  function measured(part: 'texts' | 'room', height: number): void {
    heights.current[part] = height;
    // A rotation changes both heights, one after the other.
    clock().requestFrame(() => {
      const { texts, room } = heights.current;
      if (room > 0 && texts > Math.ceil(room)) onOverflow?.();
    });
  }
  return (
    <View style={styles.body} testID={testID}>
      <ScrollView
        style={styles.scroll}
        contentContainerStyle={styles.texts}
        keyboardShouldPersistTaps="handled"
        onContentSizeChange={(_width, height) => measured('texts', height)}
        onLayout={({ nativeEvent }) => measured('room', nativeEvent.layout.height)}
      >
        {children}
      </ScrollView>
      <View style={buttonLayout === 'row' ? styles.row : styles.column}>
        {buttons}
        <DoubleTapShield isOpenedByTap />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  body: { flexShrink: 1, gap: spacing.s0200 },
  scroll: { flexGrow: 0 },
  texts: { gap: spacing.s0100 },
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: spacing.s0100 },
  column: { gap: spacing.s0100 },
});
