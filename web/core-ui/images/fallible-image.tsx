import { clsx } from 'clsx';
import { useState } from 'react';
import { CoreImage, type CoreImageProps } from './core-image';
import styles from './images.module.css';

/**
 * An image that covers its positioned parent. When it fails it turns transparent, so the parent's placeholder shows
 * instead of a broken image, and screen readers still get `alt`.
 */
export function FallibleImage({ className, onLoad, onError, ...rest }: CoreImageProps) {
  const [hasFailed, setHasFailed] = useState(false);
  const isBlank = hasFailed || !(rest.src || rest.srcSet);
  return (
    <CoreImage
      {...rest}
      className={clsx(styles.cover, isBlank && styles.blank, className)}
      onLoad={(event) => {
        setHasFailed(false);
        onLoad?.(event);
      }}
      onError={(event) => {
        setHasFailed(true);
        onError?.(event);
      }}
    />
  );
}
