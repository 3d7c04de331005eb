import type { TrackUi } from '../contracts';

interface ViewerListOptions {
  costreamDetails: { role: string | null; organizer: object | null } | null | undefined;
  setCostreamersOpen(isOpen: boolean): void;
  setCommunityOpen(isOpen: boolean): void;
  trackUi: TrackUi;
  onInteraction?(): void;
}

/** Opens the viewer list, or the co-streamers for a co-stream's organiser. */
export function createOpenViewerList(options: ViewerListOptions): () => void {
  const { costreamDetails, setCostreamersOpen, setCommunityOpen, trackUi, onInteraction } = options;
  const isOrganizer = costreamDetails?.role === 'ORGANIZER' && Boolean(costreamDetails.organizer);
  return () => {
    onInteraction?.();
    trackUi({ interaction: 'tap', subScreen: 'video_player', itemName: 'viewers_button' });
    if (isOrganizer) setCostreamersOpen(true);
    else setCommunityOpen(true);
  };
}

/** Starts minimizing the theatre; a slide follows the finger first. Returns whether minimizing is allowed. */
export function startMinimizeTheatre(
  mayMinimize: () => boolean,
  controller: { arm(): void; engage(): void },
  kind: string,
  enabled: boolean,
): boolean {
  if (!mayMinimize() || !enabled) return false;
  if (kind === 'slide') controller.arm();
  else controller.engage();
  return true;
}
