import { View } from 'react-native';
import { CoreImage } from '#app/components';

interface PictureProps {
  uri: string;
  size: number;
  /** The image's text for screen readers. Default: none, as for decoration. */
  alt?: string;
  testID?: string;
}

/** A square image that never shrinks, and keeps its colours when the system inverts the screen. */
export const Picture = ({ uri, size, alt = '', testID }: PictureProps) => (
  <View accessibilityIgnoresInvertColors testID={testID}>
    <CoreImage src={uri} alt={alt} resizeMode="contain" style={{ width: size, height: size }} />
  </View>
);
