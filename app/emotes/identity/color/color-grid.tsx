import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { COLOR_ROWS, GRAY_ROW } from './grid-colors';

const ROWS = [
  { name: 'gray', colors: GRAY_ROW },
  ...COLOR_ROWS.map((colors, index) => ({ name: String(index), colors })),
];

interface GridSwatchProps {
  color: string;
  selected: boolean;
  onSelect(hex: string): void;
  testID: string;
}

// Memoised: a moving slider changes the colour on every frame.
const GridSwatch = memo(function GridSwatch({ color, selected, onSelect, testID }: GridSwatchProps) {
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityLabel={color}
      accessibilityState={{ selected }}
      aria-checked={selected}
      onPress={() => onSelect(color)}
      style={[styles.swatch, { backgroundColor: color }]}
      testID={testID}
    >
      {selected && <View style={styles.ring} />}
    </Pressable>
  );
});

interface ColorGridProps extends Pick<GridSwatchProps, 'onSelect' | 'testID'> {
  selectedColor: string;
}

export const ColorGrid = ({ selectedColor, onSelect, testID }: ColorGridProps) => (
  <View accessibilityRole="radiogroup" style={styles.grid} testID={testID}>
    {ROWS.map(({ name, colors }) => (
      <View key={name} style={styles.row}>
        {colors.map((color, column) => (
          <GridSwatch
            key={color}
            color={color}
            selected={color === selectedColor}
            onSelect={onSelect}
            testID={`${testID}-${name}-${column}`}
          />
        ))}
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  grid: { aspectRatio: GRAY_ROW.length / ROWS.length, borderRadius: 8, overflow: 'hidden' },
  row: { flex: 1, flexDirection: 'row' },
  swatch: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  ring: { width: '68%', height: '68%', borderWidth: 2, borderColor: '#FFFFFF', borderRadius: 4 },
});
