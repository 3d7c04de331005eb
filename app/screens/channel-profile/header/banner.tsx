import { useEffect, useState } from 'react';
import { Image, StatusBar, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CoreImage, useTheme } from '#app/components';
import { noop } from '#app/platform';
import { type ChannelProfileUser, profileColor } from '../core';

const BASE_HEIGHT = 112;

interface Size {
  width: number;
  height: number;
}

const NO_SIZE: Size = { width: 0, height: 0 };

export function ProfileBanner({ profile, topOverlap }: { profile: ChannelProfileUser; topOverlap: number }) {
  const { colors } = useTheme();
  const insets = useSafeAreaInsets();
  const statusBarHeight = StatusBar.currentHeight ?? insets.top;
  const box = {
    height: Math.max(BASE_HEIGHT - statusBarHeight, topOverlap, 0),
    marginTop: -topOverlap,
    backgroundColor: profileColor(profile.primaryColorHex) ?? colors.backgroundAlt,
  };
  const src = profile.bannerImageURL;
  return (
    <View style={[styles.box, box]}>{src ? <BottomAnchoredBannerImage key={src} src={src} /> : null}</View>
  );
}

/** The frame in which an image covers a box, centred, with the bottom edges aligned. */
export function bottomAnchoredFrame(box: Size, image: Size) {
  const scale = Math.max(box.width / image.width, box.height / image.height);
  const width = image.width * scale;
  return {
    position: 'absolute',
    bottom: 0,
    left: (box.width - width) / 2,
    width,
    height: image.height * scale,
  } as const;
}

/** Covers its parent, which must clip, and keeps the image's bottom edge in view. */
function BottomAnchoredBannerImage({ src }: { src: string }) {
  const [box, setBox] = useState(NO_SIZE);
  const [image, setImage] = useState(NO_SIZE);
  // The browser's load event carries no size.
  useEffect(() => void Image.getSize(src, (width, height) => setImage({ width, height }), noop), [src]);
  const isMeasured = image.width > 0 && image.height > 0 && box.width > 0;
  return (
    <View
      style={StyleSheet.absoluteFill}
      aria-hidden
      onLayout={({ nativeEvent: { layout } }) => {
        const { width, height } = layout;
        if (width !== box.width || height !== box.height) setBox({ width, height });
      }}
    >
      <CoreImage
        src={src}
        alt=""
        resizeMode={isMeasured ? 'stretch' : 'cover'}
        style={isMeasured ? bottomAnchoredFrame(box, image) : StyleSheet.absoluteFill}
        onError={() => setImage(NO_SIZE)}
        testID="channel-profile-banner"
      />
    </View>
  );
}

const styles = StyleSheet.create({ box: { overflow: 'hidden' } });
