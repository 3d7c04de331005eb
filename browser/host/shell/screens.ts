import type { SurfaceProps } from '../../surface';

/** An entry of the shell's stack. Plain data, because the browser's history keeps it over a reload. */
export interface Screen {
  /** The registered name of a surface, or of one of the host's own screens. */
  name: string;
  props: SurfaceProps;
}

export const ACTIVITY = 'VexoraRNActivity';
export const FEED = 'VexoraRNFeed';
export const THEATRE = 'VexoraRNTheatre';
export const LOGIN_PROMPT = 'LoginPrompt';
export const CHANNEL_PROFILE = 'VexoraRNChannelProfile';
export const BROWSE_CATEGORY = 'VexoraRNBrowseCategory';
export const DIRECTORY = 'Directory';
export const TAG_LIST = 'TagList';
export const VIDEO_PLAYER = 'VideoPlayer';
export const CLIPS_PAGER = 'ClipsPager';
