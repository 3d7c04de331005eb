/*
 * Lets the viewer pick a custom colour in a card over a sheet. One hex string in the content's
 * state feeds the preview, the text field, the grid and the sliders, and each editor writes its
 * result back there, so they all show the same colour. The caller hears of the choice only when
 * Save is pressed; Cancel just dismisses.
 */
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button, InSheetOverlaySlot, Layout, SheetOverlay } from '#app/components';
import { SwatchOutline } from '../swatch';
import { ColorGrid } from './color-grid';
import { hexToRgb, rgbToHex } from './hex';
import { HexField } from './hex-field';
import { messages } from './messages';
import { RgbEditor } from './rgb-editor';

interface CustomColorPickerProps {
  /**
   * Has to be "#RRGGBB", because the sliders' channels are cut out at fixed positions. "#9146FF"
   * gives 145, 70 and 255, while a short form such as "#FFF" would leave blue as NaN.
   */
  initialColor: string;
  onDismiss(): void;
  /**
   * Gets the colour held at the moment of the press. The picker doesn't call onDismiss after it,
   * so closing is up to the caller.
   */
  onSelect(hex: string): void;
  testID: string;
}

function PickerContent({ initialColor, onDismiss, onSelect, testID }: CustomColorPickerProps) {
  const { formatMessage } = useIntl();
  // The prop counts only on mount. A later change of it doesn't replace what has been picked
  // since.
  const [color, setColor] = useState(initialColor);
  return (
    <Layout gap="s0150" flexShrink={1}>
      <Layout flexDirection="row" gap="s0150">
        <SwatchOutline color={color} />
        <Layout width={104}>
          <HexField color={color} onChange={setColor} testID={`${testID}-hex`} />
        </Layout>
      </Layout>
      <ScrollView contentContainerStyle={styles.editors} keyboardShouldPersistTaps="handled">
        <ColorGrid selectedColor={color} onSelect={setColor} testID={`${testID}-grid`} />
        <RgbEditor
          color={hexToRgb(color)}
          onColorChange={(rgb) => setColor(rgbToHex(rgb))}
          testID={`${testID}-rgb`}
        />
      </ScrollView>
      <Layout flexDirection="row" gap="s0100">
        <View style={styles.half}>
          <Button variant="secondary" fullWidth onPress={onDismiss} testID={`${testID}-cancel`}>
            {formatMessage(messages.cancel)}
          </Button>
        </View>
        <View style={styles.half}>
          <Button fullWidth onPress={() => onSelect(color)} testID={`${testID}-save`}>
            {formatMessage(messages.save)}
          </Button>
        </View>
      </Layout>
    </Layout>
  );
}

/** A card over the surrounding sheet, in which grid, sliders and text edit one colour. */
export const CustomColorPickerOverlay = (props: CustomColorPickerProps) => (
  <InSheetOverlaySlot id={`${props.testID}-slot`} onDismiss={props.onDismiss}>
    <SheetOverlay visible onDismiss={props.onDismiss} testID={props.testID}>
      <PickerContent {...props} />
    </SheetOverlay>
  </InSheetOverlaySlot>
);

const styles = StyleSheet.create({ editors: { gap: 12 }, half: { flex: 1 } });
