import { clsx } from 'clsx';
import type { ComponentProps } from 'react';
import { type BorderRadius, type FontSize, LayoutBox } from '../layout';
import { overlayAware } from '../theme';
import styles from './placeholder.module.css';

export interface PlaceholderProps extends ComponentProps<'span'> {
  lineCount?: number;
  /** The width of each line in CSS pixels; the container's by default. */
  width?: number;
  height?: number;
  fontSize?: FontSize;
  /** The corners of a single line. Ignored when there are several. */
  borderRadius?: BorderRadius;
  animated?: boolean;
}

/** A loading skeleton: grey lines with a travelling shine. */
export const PlaceholderComponent = overlayAware(function PlaceholderComponent({
  lineCount = 1,
  width,
  height,
  fontSize,
  borderRadius,
  animated = true,
  className = 'vx-placeholder-wrapper',
  ...rest
}: PlaceholderProps) {
  const single = lineCount === 1;
  const textSized = height === undefined;
  return (
    <span {...rest} className={clsx(styles.wrapper, className)}>
      {Array.from({ length: lineCount }, (_, index) => (
        <LayoutBox
          // biome-ignore lint/suspicious/noArrayIndexKey: the lines are all alike
          key={index}
          as="span"
          className={clsx('vx-placeholder', styles.line)}
          width={width ?? '100%'}
          // Several lines of the container's full height would overflow it.
          height={height ?? (single ? '100%' : undefined)}
          minHeight={textSized ? '1.7em' : 0}
          fontSize={fontSize}
        >
          <LayoutBox
            as="span"
            className={clsx(styles.fill, animated && styles.shine)}
            fullHeight={single || !textSized}
            minHeight={textSized ? '1em' : 0}
            borderRadius={single ? borderRadius : undefined}
          />
        </LayoutBox>
      ))}
    </span>
  );
});
