import type { TheatreArrangement } from '../layout';
import type { TheatreActions } from './use-theatre-actions';
import type { TheatreChannelState } from './use-theatre-channel';
import type { TheatreGates } from './use-theatre-gates';
import type { TheatrePlayback } from './use-theatre-playback';
import type { TheatreViewer } from './use-theatre-viewer';

/** The theatre's state objects. Each changes identity only when its contents change. */
export interface TheatreFacts {
  channel: TheatreChannelState;
  viewer: TheatreViewer;
  playback: TheatrePlayback;
  layout: TheatreArrangement;
  actions: TheatreActions;
  gates: TheatreGates;
}
