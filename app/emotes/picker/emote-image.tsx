import { RemoteImage } from '#app/components';
import { type EmoteImageOptions, makeEmoteURL } from '../images';

interface EmoteImageProps {
  id: string;
  render: EmoteImageOptions;
  size: number;
  isDimmed?: boolean;
}

/** An emote's image, hidden from screen readers: the control around it has the name. */
export const EmoteImage = ({ id, render, size, isDimmed }: EmoteImageProps) => (
  <RemoteImage
    source={{ uri: makeEmoteURL(id, render) }}
    resizeMode="contain"
    fadeDuration={0}
    style={{ width: size, height: size, opacity: isDimmed ? 0.45 : 1 }}
    aria-hidden
  />
);
