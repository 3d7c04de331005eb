import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CoreImage, useTheme } from '#app/components';

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
});

interface RewardPictureProps {
  imageURL: string | null;
  backgroundColor: string | null;
  size: number;
  imageSize?: number;
  borderRadius?: number;
  /** Rendered over the picture. */
  children?: ReactNode;
}

/** A reward's image on a square of its colour. */
export function RewardPicture(props: RewardPictureProps) {
  const { imageURL, size, imageSize = size / 2, borderRadius = 8, children } = props;
  const { colors } = useTheme();
  const backgroundColor = props.backgroundColor ?? colors.fillBrand;
  return (
    <View style={[styles.box, { width: size, height: size, borderRadius, backgroundColor }]}>
      {imageURL ? (
        <CoreImage
          src={imageURL}
          alt=""
          resizeMode="contain"
          style={{ width: imageSize, height: imageSize }}
        />
      ) : null}
      {children}
    </View>
  );
}
