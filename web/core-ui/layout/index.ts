export { Aspect, AspectAlign, type AspectProps, AspectRatio } from './aspect';
export { ClickableArea, type ClickableAreaProps } from './clickable-area';
export * from './enums';
export { AccessDeniedPlaceholder, PortalPageFrame } from './frames';
export { Column, ColumnOrder, Grid, GridGutterSize } from './grid';
export { InteractiveBase, type InteractiveBaseProps } from './interactive-base';
export { LayoutBox, type LayoutBoxProps, LayoutInjector } from './layout-box';
export {
  type Elevation,
  type LayoutProps,
  type Length,
  resolveLayoutProps,
  type Spacing,
  splitLayoutProps,
  type WithLayoutProps,
} from './layout-props';
export { OverlayRegion } from './overlay-region';
export { Heading, HeadingSize, HiddenText, TextElement, type TextElementProps } from './text';
export { TextRow } from './text-row';
export { Typeset } from './typeset';
