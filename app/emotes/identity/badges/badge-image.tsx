import { CoreImage } from '#app/components';

export interface DisplayBadge {
  id: string;
  setID?: string | null;
  version?: string | null;
  title?: string | null;
  image1x?: string | null;
  image2x?: string | null;
}

interface BadgeImageProps {
  badge: DisplayBadge;
  size: number;
  testID?: string;
}

export const BadgeImage = ({ badge, size, testID }: BadgeImageProps) =>
  badge.image2x ? (
    <CoreImage
      src={badge.image2x}
      alt={badge.title ?? ''}
      resizeMode="contain"
      style={{ width: size, height: size }}
      testID={testID}
    />
  ) : null;
