export { TheatreFrame } from './theatre-frame';
export { type PlayerGestureOptions, usePlayerGestureResponder } from './use-player-gesture-responder';
export { VideoZoomProvider } from './zoom-provider';
