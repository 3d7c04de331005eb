import { CoreImage, useTheme } from '#app/components';
import { endpoints } from '#app/platform';
import type { LeaderboardBoardType } from '../boards';

const artUri = (name: string) => `${endpoints().staticAssets}/dravenne-static-assets/${name}.png`;

export const TROPHY_ART_URI = artUri('trophy');
export const SPARKLE_ART_URI = artUri('leaderboard_sparkle');

export function medalArtUri(appearance: string, boardType: LeaderboardBoardType, place: number): string {
  const isLight = appearance === 'light';
  const byPlace = (first: string, second: string, third: string) => ({ 2: second, 3: third })[place] ?? first;
  if (boardType === 'CLIP') {
    return artUri(
      `clip_leaderboard_top_${byPlace(isLight ? 'clip' : 'clip_med', 'two_clip_med', 'three_clip_med')}`,
    );
  }
  const metal = byPlace('Gold', 'Silver', 'Bronze');
  return artUri(
    boardType === 'CHEER' ? `ZibsBadge-${metal}` : `${isLight ? 'Light' : 'Dark'}-GiftBadge-${metal}`,
  );
}

/** A square image, scaled to fit; decorative unless it has an `alt`. */
export function Art({
  src,
  size,
  alt = '',
  testID,
}: {
  src: string;
  size: number;
  alt?: string;
  testID?: string;
}) {
  return (
    <CoreImage
      src={src}
      alt={alt}
      resizeMode="contain"
      style={{ width: size, height: size }}
      testID={testID}
    />
  );
}

interface LeaderboardMedalProps {
  rank: number;
  boardType: LeaderboardBoardType;
  size?: 20 | 32;
}

export function LeaderboardMedal({ rank, boardType, size = 32 }: LeaderboardMedalProps) {
  return <Art src={medalArtUri(useTheme().appearance, boardType, rank)} size={size} />;
}
