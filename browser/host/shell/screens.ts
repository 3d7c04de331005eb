import type { SurfaceProps } from '../../surface';

/** An entry of the shell's stack. Plain data, because the browser's history keeps it over a reload. */
export interface Screen {
  /** The registered name of a surface, or `LOGIN_PROMPT`. */
  name: string;
  props: SurfaceProps;
}

export const FEED = 'VexoraRNFeed';
export const THEATRE = 'VexoraRNTheatre';
export const LOGIN_PROMPT = 'LoginPrompt';
