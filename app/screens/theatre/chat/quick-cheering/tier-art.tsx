import { readableColor } from '#app/chat';
import { type CheermoteTier, toStaticCheermoteUrl } from '#app/commerce/quick-cheering';
import { CoreImage, IconZibs, type Theme, useFailedPicture, useTheme } from '#app/components';
import { useReduceMotion } from '#app/platform';

interface TierArtProps {
  tier: CheermoteTier | undefined;
  size: number;
  isStatic?: boolean;
}

/** A tier's art for the theme. The currency glyph stands in for art that is missing or fails to load. */
export function TierArt({ tier, size, isStatic = false }: TierArtProps) {
  const { appearance } = useTheme();
  const reduceMotion = useReduceMotion();
  const [failedUrl, setFailedUrl] = useFailedPicture();
  const animated = (appearance === 'light' ? tier?.imageURLLight : tier?.imageURLDark) ?? null;
  const url = isStatic || reduceMotion ? toStaticCheermoteUrl(animated) : animated;
  if (!url || url === failedUrl) return <IconZibs size={size} />;
  return (
    <CoreImage
      src={url}
      alt=""
      resizeMode="contain"
      style={{ width: size, height: size }}
      onError={() => setFailedUrl(url)}
    />
  );
}

/** The style of an amount in its tier's colour, adjusted for contrast as in chat lines. */
export const amountStyle = ({ appearance, fontFamily, fontSize }: Theme, color: string) => ({
  color: readableColor(color, appearance),
  fontFamily: fontFamily.bodySemibold,
  fontSize: fontSize.base,
});
