import { StyleSheet, View } from 'react-native';
import { IconStar, IconStarHollow, useTheme } from '#app/components';

const SIZE = 16;
const STARS = [0, 1, 2, 3, 4];

/** Five stars, filled from the left. Hidden from screen readers: the card's label has the rating. */
export function StarRating({ rating, testID }: { rating: number; testID?: string }) {
  const color = useTheme().colors.textAlt;
  return (
    <View style={styles.row} aria-hidden testID={testID}>
      {STARS.map((index) => (
        <View key={index} style={styles.star}>
          <IconStarHollow size={SIZE} fillColor={color} />
          <View
            style={[styles.fill, { width: SIZE * Math.min(1, Math.max(0, rating - index)) }]}
            testID={testID && `${testID}-fill-${index}`}
          >
            <View style={styles.star}>
              <IconStar size={SIZE} fillColor={color} />
            </View>
          </View>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 2 },
  star: { width: SIZE, height: SIZE },
  fill: { position: 'absolute', top: 0, left: 0, height: SIZE, overflow: 'hidden' },
});
