import type { TheatreStream } from '#app/theatre-session';
import type { TrackUi } from '../contracts';

interface ViewerListOptions {
  costreamDetails: TheatreStream['costreamDetails'];
  setCostreamersOpen(isOpen: boolean): void;
  setCommunityOpen(isOpen: boolean): void;
  trackUi: TrackUi;
  onInteraction?(): void;
}

/** Opens who watches; on a stream of several channels, for the one who leads it, who streams along. */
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

/** Begins to make the theatre small: a slide first follows the finger. Answers whether it may. */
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
