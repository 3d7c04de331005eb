import { NextArrowIcon, PreviousArrowIcon } from './control-icons';
import type { SourceIcon, SourceIconProps } from './make-source-icon';

const isRightToLeft = () => document.documentElement.dir === 'rtl';

/** Two icons that swap in right-to-left pages. The direction is read at each render; nothing listens to it. */
/* @__NO_SIDE_EFFECTS__ */
export function makeDirectionalIconPair(First: SourceIcon, Second: SourceIcon) {
  return {
    InlineStartArrowIcon: (props: SourceIconProps) =>
      isRightToLeft() ? <Second {...props} /> : <First {...props} />,
    InlineEndArrowIcon: (props: SourceIconProps) =>
      isRightToLeft() ? <First {...props} /> : <Second {...props} />,
  };
}

export const { InlineStartArrowIcon, InlineEndArrowIcon } = makeDirectionalIconPair(
  PreviousArrowIcon,
  NextArrowIcon,
);
