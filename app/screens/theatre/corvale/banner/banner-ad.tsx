import { useEffect, useState } from 'react';
import { Animated, Platform, StyleSheet, View } from 'react-native';
import { commonColors } from '#app/components';
import { TheatreSdaSurface } from '../../ads/display';
import type { CorvaleBanner } from './slot';

const CORVALE_BANNER_FADE_MS = 233;

function useFadeIn(key: string | undefined): Animated.Value {
  const [fade, setFade] = useState(() => ({ key, opacity: new Animated.Value(0) }));
  if (fade.key !== key) setFade({ key, opacity: new Animated.Value(0) });
  useEffect(() => {
    if (fade.key === undefined) return;
    const animation = Animated.timing(fade.opacity, {
      toValue: 1,
      duration: CORVALE_BANNER_FADE_MS,
      useNativeDriver: Platform.OS !== 'web',
    });
    animation.start();
    return () => animation.stop();
  }, [fade]);
  return fade.opacity;
}

/** The strip at the top of the stage. */
export function CorvaleBannerAd({ banner, topInset }: { banner: CorvaleBanner | null; topInset: number }) {
  const opacity = useFadeIn(banner?.key);
  if (!banner) return null;
  return (
    <Animated.View
      style={[styles.strip, { top: topInset, height: banner.height, opacity }]}
      pointerEvents="box-none"
      testID="corvale-banner-ad"
    >
      <View
        style={{ width: banner.width, height: banner.height }}
        pointerEvents="box-none"
        testID="corvale-banner-ad-box"
      >
        <TheatreSdaSurface enabled placement="belowPlayer" pushdownSlotAvailable />
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  strip: {
    position: 'absolute',
    left: 0,
    right: 0,
    alignItems: 'center',
    backgroundColor: commonColors.black,
  },
});
