import { cloneElement, isValidElement, type ReactElement } from 'react';
import type { SourceIcon, SourceIconProps } from './make-source-icon';

/** What an `icon` prop takes: as a rule the icon component, or an element of it where it needs props. */
export type IconSource = SourceIcon | ReactElement<SourceIconProps>;

/** Renders an `icon` prop at a size, hidden from screen readers. An element's own props win. */
export function DecorativeIcon({ icon: Icon, size }: { icon: IconSource; size?: number }) {
  const props = { size, role: 'presentation', 'aria-hidden': true };
  return isValidElement(Icon) ? cloneElement(Icon, { ...props, ...Icon.props }) : <Icon {...props} />;
}
