export * from './control-icons';
export { DecorativeIcon, type IconSource } from './decorative-icon';
export {
  InlineEndArrowIcon,
  InlineStartArrowIcon,
  InlineStartArrowIcon as BackArrowIcon,
} from './directional';
export { ICONS_BY_TYPE, IconType } from './icon-type';
export { makeSourceIcon, type SourceIcon, type SourceIconProps } from './make-source-icon';
export * from './source-icons';
