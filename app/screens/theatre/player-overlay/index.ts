export { ClassicPlayerOverlayHost } from './classic-player-overlay-host';
export { TheatreClipButton } from './clip-button';
export { PlayPauseControl } from './play-pause-control';
export { type TheatreTransportControls, useTheatreTransportControls } from './transport';
