export { ClassicPlayerOverlayHost } from './classic-player-overlay-host';
export { TheatreClipButton } from './clip-button';
export { ControlButton } from './control-button';
export { ControlsScrim, type ScrimStops } from './controls-scrim';
export { useControlsFade } from './fade';
export { messages as playerControlMessages } from './messages';
export { PlayPauseControl } from './play-pause-control';
export { type TheatreTransportControls, useTheatreTransportControls } from './transport';
