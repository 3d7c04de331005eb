import type { ComponentType } from 'react';
import { isRightToLeft } from '#app/platform';

/** Draws one of two glyphs by the direction of the layout, read at each drawing. All else goes to the glyph. */
export function LogicalIcon<Props extends object>({
  ltrIcon,
  rtlIcon,
  ...rest
}: Props & { ltrIcon: ComponentType<Props>; rtlIcon: ComponentType<Props> }) {
  const Glyph = isRightToLeft() ? rtlIcon : ltrIcon;
  return <Glyph {...(rest as unknown as Props)} />;
}
