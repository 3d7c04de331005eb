// The glyphs of the design system's own controls.

export { CheckIcon } from './glyphs/check';
export { CloseIcon } from './glyphs/close';
export { DropDownArrowIcon } from './glyphs/drop-down-arrow';
export { DropUpArrowIcon } from './glyphs/drop-up-arrow';
export { ExternalLinkIcon } from './glyphs/external-link';
export { NextArrowIcon } from './glyphs/next-arrow';
export { PreviousArrowIcon } from './glyphs/previous-arrow';
export { PrivateSettingIcon } from './glyphs/private-setting';
export { SortAscendingIcon } from './glyphs/sort-ascending';
export { SortDescendingIcon } from './glyphs/sort-descending';
export { UnsortedIcon } from './glyphs/unsorted';
