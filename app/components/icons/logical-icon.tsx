import type { ComponentType } from 'react';
import { isRightToLeft } from '#app/platform';

/** Renders one of two icons by layout direction, read at each render. Other props go to the icon. */
export function LogicalIcon<Props extends object>({
  ltrIcon,
  rtlIcon,
  ...rest
}: Props & { ltrIcon: ComponentType<Props>; rtlIcon: ComponentType<Props> }) {
  const Glyph = isRightToLeft() ? rtlIcon : ltrIcon;
  return <Glyph {...(rest as unknown as Props)} />;
}
