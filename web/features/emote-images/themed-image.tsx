import type { ComponentProps } from 'react';
import { type PageTheme, usePageStore } from '#web/platform';
import type { Density, DensityMap } from './sources';

interface ThemedImageProps extends Omit<ComponentProps<'img'>, 'src' | 'srcSet'> {
  sources: Record<PageTheme, DensityMap>;
  /** The density to use as `src`. The first one by default. */
  defaultRes?: Density;
  alt: string;
}

/** An image with one set of sources for each theme. */
export function ThemedImage({ sources, defaultRes, alt, ...rest }: ThemedImageProps) {
  const densities = sources[usePageStore((state) => state.theme)];
  const entries = Object.entries(densities);
  return (
    <img
      {...rest}
      alt={alt}
      src={defaultRes ? densities[defaultRes] : entries[0]?.[1]}
      srcSet={entries.map(([density, url]) => `${url} ${density}`).join(',')}
    />
  );
}
