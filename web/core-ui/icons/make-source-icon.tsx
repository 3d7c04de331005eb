import type { ComponentType, ReactNode, SVGProps } from 'react';
import { colorToken } from '../theme';

export interface GlyphProps extends SVGProps<SVGSVGElement> {
  /** The accessible title. An icon with one also needs the role "img". */
  title?: string;
  titleId?: string;
}

export interface SourceIconProps extends GlyphProps {
  /** Width and height in CSS pixels. */
  size?: number;
  /** Replaces the current text colour. */
  fillColor?: 'alert' | 'warn' | 'info' | 'success';
}

export type SourceIcon = (props: SourceIconProps) => ReactNode;

// Both factories are marked for the bundler, so that it drops the icons that no page uses.

/** Makes a raw glyph component from path data on a square of `frame` units. */
/* @__NO_SIDE_EFFECTS__ */
export function createGlyph(name: string, paths: readonly string[], frame = 24): ComponentType<GlyphProps> {
  function Glyph({ title, titleId, ...props }: GlyphProps) {
    return (
      // biome-ignore lint/a11y/noSvgWithoutTitle: decorative icons have none
      <svg
        width={frame}
        height={frame}
        viewBox={`0 0 ${frame} ${frame}`}
        aria-labelledby={titleId}
        {...props}
      >
        {title ? <title id={titleId}>{title}</title> : null}
        {paths.map((path) => (
          <path key={path} fillRule="evenodd" clipRule="evenodd" d={path} />
        ))}
      </svg>
    );
  }
  Glyph.displayName = name;
  return Glyph;
}

/** Gives a raw glyph the size and colour props that all icons share. */
/* @__NO_SIDE_EFFECTS__ */
export function makeSourceIcon(Glyph: ComponentType<GlyphProps>, { mirrorInRtl = false } = {}): SourceIcon {
  function Icon({ size, fillColor, style, ...props }: SourceIconProps) {
    return (
      <Glyph
        {...(size !== undefined && { width: size, height: size })}
        {...props}
        style={{
          flexShrink: 0,
          fill: fillColor ? colorToken(`color-fill-${fillColor}`) : 'currentColor',
          transform: mirrorInRtl ? 'scaleX(var(--writing-dir-flip))' : undefined,
          ...style,
        }}
      />
    );
  }
  Icon.displayName = Glyph.displayName;
  return Icon;
}
