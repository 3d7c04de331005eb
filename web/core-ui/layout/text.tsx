import type { HTMLElementType } from 'react';
import { token, type ValueOf } from '../theme';
import { FontSize, type TextTransform } from './enums';
import { LayoutBox, type LayoutBoxProps } from './layout-box';

export interface TextElementProps extends LayoutBoxProps {
  /** The element, like `as`. A paragraph by default. */
  type?: HTMLElementType;
  bold?: boolean;
  transform?: TextTransform;
}

/** Text. Whatever is not set is inherited. `fontWeight` wins over `bold`. */
export function TextElement({
  type = 'p',
  as = type,
  bold,
  fontWeight,
  transform,
  style,
  ...rest
}: TextElementProps) {
  return (
    <LayoutBox
      {...rest}
      as={as}
      fontWeight={fontWeight ?? (bold ? 'bold' : undefined)}
      style={transform ? { textTransform: transform, ...style } : style}
    />
  );
}

export const HeadingSize = { Display: 'display', Headline: 'headline', Title: 'title' } as const;
export type HeadingSize = ValueOf<typeof HeadingSize>;

const HEADING_FONT_SIZES = { display: FontSize.Size1, headline: FontSize.Size2, title: FontSize.Size3 };

export interface HeadingProps extends TextElementProps {
  size?: HeadingSize;
}

/** A heading in the display font. Its level (`as`, h2 by default) is independent of its size. */
export function Heading({ size = 'title', style, ...rest }: HeadingProps) {
  return (
    <TextElement
      type="h2"
      fontSize={HEADING_FONT_SIZES[size]}
      fontWeight="semibold"
      lineHeight="heading"
      style={{ fontFamily: token('font-display'), ...style }}
      {...rest}
    />
  );
}

/** Text that only screen readers get. */
export function HiddenText(props: LayoutBoxProps) {
  return <LayoutBox as="span" {...props} display="hide-accessible" />;
}
