import { useEffect, useState } from 'react';
import { Animated, type ImageSourcePropType, PixelRatio, Platform, StyleSheet } from 'react-native';
import { CoreImage } from '#app/components';
import { useReduceMotion } from '#app/platform';

const ART_ENTRANCE_DURATION_MS = 400;
const RISE_PX = 150;

const styles = StyleSheet.create({ box: { alignSelf: 'stretch' }, image: { width: '100%', height: 90 } });

interface BenefitArtProps {
  art: string | ImageSourcePropType;
  /** The image's position in the order in which they appear. */
  index: number;
  testID: string;
}

/** A benefit's image, which fades in and slides up on mount. */
export function BenefitArt({ art, index, testID }: BenefitArtProps) {
  const isStill = useReduceMotion();
  const [progress] = useState(() => new Animated.Value(isStill ? 1 : 0));
  useEffect(() => {
    if (isStill) return progress.setValue(1);
    const entrance = Animated.timing(progress, {
      toValue: 1,
      duration: ART_ENTRANCE_DURATION_MS,
      delay: 10 + 100 * index,
      useNativeDriver: Platform.OS !== 'web',
    });
    entrance.start();
    return () => entrance.stop();
  }, [progress, index, isStill]);
  const [motion] = useState(() => ({
    opacity: progress,
    transform: [
      {
        translateY: progress.interpolate({
          inputRange: [0, 1],
          outputRange: [RISE_PX / PixelRatio.get(), 0],
        }),
      },
      { scale: 1.5 },
    ],
  }));
  return (
    <Animated.View pointerEvents="none" style={[styles.box, motion]} testID={testID}>
      <CoreImage src={art} alt="" resizeMode="contain" fadeDuration={0} style={styles.image} />
    </Animated.View>
  );
}
