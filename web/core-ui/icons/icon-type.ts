import type { ValueOf } from '../theme';
import { DropDownArrowIcon, DropUpArrowIcon, ExternalLinkIcon } from './control-icons';
import type { SourceIcon } from './make-source-icon';

/** The trailing marks of buttons and menu rows, which callers choose by name. */
export const IconType = { ArrowDown: 'ArrowDown', ArrowUp: 'ArrowUp', Popout: 'Popout' } as const;
export type IconType = ValueOf<typeof IconType>;

export const ICONS_BY_TYPE: Record<IconType, SourceIcon> = {
  ArrowDown: DropDownArrowIcon,
  ArrowUp: DropUpArrowIcon,
  Popout: ExternalLinkIcon,
};
