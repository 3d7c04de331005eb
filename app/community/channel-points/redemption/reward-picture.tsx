import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { BounceLoop, CoreImage, useTheme } from '#app/components';
import type { RewardOption } from '../model';

const BORDER_RADIUS = 8;
const HERO_IMAGE = 96;

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  hero: { flexGrow: 1, alignSelf: 'stretch', minHeight: HERO_IMAGE, borderRadius: BORDER_RADIUS },
  heroImage: { width: HERO_IMAGE, height: HERO_IMAGE },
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
  const { imageURL, size, imageSize = size / 2, borderRadius = BORDER_RADIUS, children } = props;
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

/** A reward's image on a panel of its colour, which fills the sheet's free height. */
export function RewardHero({ reward, isBouncing = false }: { reward: RewardOption; isBouncing?: boolean }) {
  const { colors } = useTheme();
  const imageURL = reward.heroImageURL ?? reward.imageURL;
  return (
    <View style={[styles.box, styles.hero, { backgroundColor: reward.backgroundColor ?? colors.fillBrand }]}>
      <BounceLoop paused={!isBouncing}>
        {imageURL && <CoreImage src={imageURL} alt="" resizeMode="contain" style={styles.heroImage} />}
      </BounceLoop>
    </View>
  );
}
