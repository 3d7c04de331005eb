/*
 * Shows the step from one badge to the next by writing two image URLs into a shared Lottie
 * document. The patched copy goes through `useLocalizedLottie`, and the player mounts once that
 * gives a source.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { type LottieDocument, LottieView, useLocalizedLottie } from '#app/components/lottie';
import { loadBadgeProgressAnimation } from '../art';

/**
 * Copies the document and its assets, because `loadBadgeProgressAnimation` returns the same object
 * at each call and a change would leak into later uses. Image 0 is the next badge and image 1 the
 * current one.
 */
function withBadges(animation: LottieDocument, currentUrl: string, nextUrl: string): LottieDocument {
  const assets = (animation.assets ?? []).map((asset) => {
    if (asset.p === 'img_0' || asset.id === 'image_0') return { ...asset, u: '', p: nextUrl };
    if (asset.p === 'img_1' || asset.id === 'image_1') return { ...asset, u: '', p: currentUrl };
    return asset;
  });
  return { ...animation, assets };
}

interface BadgeProgressAnimationProps {
  currentBadgeUrl: string;
  nextBadgeUrl: string;
  testID?: string;
}

/** Plays once the way from the current badge to the next. Keeps its size while the images load. */
export function BadgeProgressAnimation({
  currentBadgeUrl,
  nextBadgeUrl,
  testID = 'badge-progress-animation',
}: BadgeProgressAnimationProps) {
  const animation = useMemo(
    () => withBadges(loadBadgeProgressAnimation(), currentBadgeUrl, nextBadgeUrl),
    [currentBadgeUrl, nextBadgeUrl],
  );
  const { source } = useLocalizedLottie(animation);
  return (
    <View style={styles.box} testID={testID}>
      {source && <LottieView source={source} style={StyleSheet.absoluteFill} testID={`${testID}-lottie`} />}
    </View>
  );
}

const styles = StyleSheet.create({ box: { width: '100%', aspectRatio: 175 / 41 } });
