import { IconAngleLeft, IconAngleRight } from './arrows';
import type { IconProps } from './icon';
import { LogicalIcon } from './logical-icon';

/** The chevron of a back button: points left, or right in a right-to-left layout. */
export function BackIcon(props: IconProps) {
  return <LogicalIcon ltrIcon={IconAngleLeft} rtlIcon={IconAngleRight} {...props} />;
}

/** The chevron of a row that leads to another page: points the way that `BackIcon` doesn't. */
export function ForwardIcon(props: IconProps) {
  return <LogicalIcon ltrIcon={IconAngleRight} rtlIcon={IconAngleLeft} {...props} />;
}
