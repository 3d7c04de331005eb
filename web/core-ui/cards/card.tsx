/*
 * Builds a card from parts: an outer box that takes the position and size, an inner flex box that
 * carries the surface, and a body and a picture to put inside. `row` changes the direction of the
 * inner box, and the parts have settings that let them work in both directions.
 */
import type { ReactNode } from 'react';
import { type CoreImageProps, FallibleImage } from '../images';
import { Aspect, type AspectRatio, LayoutBox, type LayoutProps } from '../layout';
import { colorToken, type DataAttributes, type ValueOf } from '../theme';

interface CardPartProps extends LayoutProps, DataAttributes {
  children?: ReactNode;
}

export interface CardProps extends CardPartProps {
  /** Puts the parts side by side instead of below each other. */
  row?: boolean;
}

/**
 * The surface props are taken out of `rest` so that background, border and elevation land on the
 * inner box only, while props such as margins stay on the outer one.
 */
export function Card({ row, elevation, background, borderRadius, border, children, ...rest }: CardProps) {
  return (
    <LayoutBox position="relative" {...rest} className="vx-card">
      <LayoutBox
        display="flex"
        flexWrap="nowrap"
        flexDirection={row ? 'row' : 'column'}
        alignItems={row ? 'center' : undefined}
        color={background === 'overlay' ? 'overlay' : undefined}
        {...{ elevation, background, borderRadius, border }}
      >
        {children}
      </LayoutBox>
    </LayoutBox>
  );
}

/**
 * A flex item does not shrink below its content by default; `minWidth={0}` lets long text in a row
 * card give way. It stands before the spread, so a caller can change it.
 */
export function CardBody(props: CardPartProps) {
  return <LayoutBox position="relative" minWidth={0} {...props} className="vx-card-body" />;
}

/**
 * `widthOf` reads the width from the end of these strings: 'vx-card-img--size-12' gives '12rem',
 * while Default gives '100%'. A new size must therefore end in a hyphen and its number.
 */
export const CardImageSize = {
  Default: 'vx-card-img--size-default',
  Size2: 'vx-card-img--size-2',
  Size3: 'vx-card-img--size-3',
  Size4: 'vx-card-img--size-4',
  Size6: 'vx-card-img--size-6',
  Size8: 'vx-card-img--size-8',
  Size12: 'vx-card-img--size-12',
  Size16: 'vx-card-img--size-16',
  Size24: 'vx-card-img--size-24',
  Size32: 'vx-card-img--size-32',
} as const;
export type CardImageSize = ValueOf<typeof CardImageSize>;

/** A picture's CSS width. A size's number is its width in rem. */
const widthOf = (size: CardImageSize) =>
  size === CardImageSize.Default ? '100%' : `${size.split('-').at(-1)}rem`;

/**
 * The layout prop `overflow` is left out because the name is used for a boolean that goes to
 * `Aspect`; the box itself clips its content.
 */
export interface CardImageProps
  extends Omit<CardPartProps, 'overflow'>,
    Pick<CoreImageProps, 'src' | 'srcSet' | 'sizes' | 'alt' | 'loading' | 'onLoad' | 'onError'> {
  size?: CardImageSize;
  aspect?: AspectRatio;
  /** The `overflow` prop of the picture's `Aspect`. */
  overflow?: boolean;
}

/** A card's picture, over a placeholder that shows while it loads and when it fails. */
export function CardImage({
  size = CardImageSize.Default,
  aspect,
  overflow,
  src,
  srcSet,
  sizes,
  alt,
  loading,
  onLoad,
  onError,
  children,
  ...rest
}: CardImageProps) {
  // `width` stands before `rest`, so an explicit width beats `size`. No shrinking keeps the
  // picture at its width in a row. Children come after the picture, inside the same aspect box.
  return (
    <LayoutBox
      flexShrink={0}
      overflow="hidden"
      width={widthOf(size)}
      {...rest}
      className="vx-card-image"
      style={{ backgroundColor: colorToken('color-background-placeholder') }}
    >
      <Aspect ratio={aspect} overflow={overflow}>
        <FallibleImage {...{ src, srcSet, sizes, alt, loading, onLoad, onError }} />
        {children}
      </Aspect>
    </LayoutBox>
  );
}
