import { StyleSheet, View } from 'react-native';
import { CoreImage, createThemeStyles, radii, useTheme } from '#app/components';

const MAX_THUMBNAILS = 6;
const SIZES = { reward: { side: 24, overlap: 8 }, lane: { side: 25, overlap: 6 } } as const;

const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    stack: { flexDirection: 'row', flexShrink: 0 },
    thumbnail: {
      overflow: 'hidden',
      borderRadius: radii.rounded,
      borderWidth: 2,
      borderColor: colors.backgroundAlt,
      backgroundColor: colors.backgroundAlt,
    },
    image: { width: '100%', height: '100%' },
  }),
);

interface RewardThumbnailStackProps {
  urls: readonly string[];
  size?: keyof typeof SIZES;
  testID: string;
}

/** Overlapping round thumbnails, the first on top. Decorative. */
export function RewardThumbnailStack({ urls, size = 'reward', testID }: RewardThumbnailStackProps) {
  const styles = stylesOf(useTheme());
  const { side, overlap } = SIZES[size];
  const shown = urls.slice(0, MAX_THUMBNAILS).map((url, index) => ({ url, key: `${url}-${index}` }));
  if (shown.length === 0) return null;
  return (
    <View style={styles.stack} testID={testID}>
      {shown.map(({ url, key }, index) => (
        <View
          key={key}
          style={[
            styles.thumbnail,
            {
              width: side,
              height: side,
              marginStart: index > 0 ? -overlap : 0,
              zIndex: shown.length - index,
            },
          ]}
        >
          <CoreImage src={url} alt="" style={styles.image} />
        </View>
      ))}
    </View>
  );
}
