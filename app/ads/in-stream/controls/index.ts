export { RotateScreenButton, TheatreAdMinimizeButton } from './buttons';
export {
  CONTROLS_TOP_ROW_HEIGHT,
  type CornerOptions,
  controlsEdgeInsets,
  controlsRowPadding,
} from './corner-offsets';
export { TheatreAdLearnMoreCta } from './learn-more';
