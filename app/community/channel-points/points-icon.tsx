import { IconChannelPoints, type IconProps, RemoteImage } from '#app/components';

export interface PointsIconProps extends Pick<IconProps, 'size' | 'fillColor' | 'testID'> {
  imageURL?: string | null;
}

/** The mark of a channel's points: its own icon, or the default glyph. Only the glyph takes `fillColor`. */
export function PointsIcon({ imageURL, size = 16, fillColor = 'fillBrand', testID }: PointsIconProps) {
  if (!imageURL) return <IconChannelPoints size={size} fillColor={fillColor} testID={testID} />;
  return (
    <RemoteImage
      source={{ uri: imageURL }}
      style={{ width: size, height: size, borderRadius: 2 }}
      accessibilityIgnoresInvertColors
      testID={testID}
    />
  );
}
