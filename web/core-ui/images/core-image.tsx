import { clsx } from 'clsx';
import type { ComponentProps } from 'react';

export interface ResponsiveSize {
  mediaCondition?: string;
  size: string;
}

export interface CoreImageProps extends Omit<ComponentProps<'img'>, 'sizes' | 'srcSet'> {
  sizes?: string | readonly ResponsiveSize[];
  /** The image's sources. A record holds addresses by descriptor, such as "300w" or "1.5x". */
  srcSet?: string | Readonly<Record<string, string>>;
}

const DESCRIPTOR = /^\d+(\.\d+)?[wx]$/;

function toSizes(sizes: CoreImageProps['sizes']) {
  if (typeof sizes !== 'object') return sizes;
  const entries = sizes.map(({ mediaCondition, size }) =>
    mediaCondition ? `${mediaCondition} ${size}` : size,
  );
  return entries.join(',') || undefined;
}

function toSrcSet(srcSet: CoreImageProps['srcSet']) {
  if (typeof srcSet !== 'object') return srcSet;
  const entries = Object.entries(srcSet).filter(([descriptor]) => DESCRIPTOR.test(descriptor));
  return entries.map(([descriptor, url]) => `${url} ${descriptor}`).join(',') || undefined;
}

/** An image element whose `sizes` and `srcSet` may be structured. */
export function CoreImage({ src, alt, sizes, srcSet, className, ...rest }: CoreImageProps) {
  return (
    <img
      {...rest}
      alt={alt}
      className={clsx('vx-image', className)}
      sizes={toSizes(sizes)}
      srcSet={toSrcSet(srcSet)}
      // Last, or some browsers would request it before they see `srcSet`.
      src={src}
    />
  );
}
