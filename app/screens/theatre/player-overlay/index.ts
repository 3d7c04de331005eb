export { ClassicPlayerOverlayHost } from './classic-player-overlay-host';
export { TheatreClipButton } from './clip-button';
export { PlayPauseControl } from './play-pause-control';
export { type TheatreTransportControls, useTheatreTransportControls } from './transport';
export { ControlButton } from './control-button';
export { ControlsScrim } from './controls-scrim';
export { useControlsFade } from './fade';
export { messages as playerControlMessages } from './messages';
