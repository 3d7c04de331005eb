import type { ViewerId } from '#app/platform';
import { DEFAULT_MAX_QUEUE_SIZE, type ViewerQueueInfo } from '#app/pubsub';

/** A queue record with its defaults filled in. */
export interface RtjQueue {
  queueID: string;
  status: string;
  /**
   * Whether the viewer is in the queue, as the service last reported it. `useRtjInQueue` adds the viewer's own changes.
   */
  isViewerInQueue: boolean;
  isFollowersEnabled: boolean;
  isSubsEnabled: boolean;
  isAudioOnlyEnabled: boolean;
  size: number;
  /** The most viewers in the queue; 0 or less for no limit. */
  maximumSize: number;
  /** The months for which a viewer must have subscribed. */
  minSubscriptionLength: number;
  /** The minutes for which a viewer must have followed. */
  minFollowingLength: number;
}

export const toRtjQueue = (info: ViewerQueueInfo): RtjQueue => ({
  queueID: info.id,
  status: info.status ?? '',
  isViewerInQueue: info.self?.isViewerInQueue ?? false,
  isFollowersEnabled: info.isFollowersEnabled ?? false,
  isSubsEnabled: info.isSubsEnabled ?? false,
  isAudioOnlyEnabled: info.isAudioOnlyEnabled ?? false,
  size: info.size ?? 0,
  maximumSize: info.maximumSize ?? DEFAULT_MAX_QUEUE_SIZE,
  minSubscriptionLength: info.minSubscriptionLength ?? 0,
  minFollowingLength: info.minFollowingLength ?? 0,
});

/** The status counts too: push messages don't carry the cap, so the cached one may be out of date. */
export const isQueueFull = ({ size, maximumSize, status }: RtjQueue): boolean =>
  status === 'MAX_LIMIT_REACHED' || (maximumSize > 0 && size === maximumSize);

export const isQueuePaused = ({ status }: RtjQueue): boolean => status === 'PAUSED';

export type Collaborators = readonly ({ status: string | null; user: { id: string } | null } | null)[];

export const HIGHLIGHT_CARD_INVITED_STATUSES: readonly string[] = ['INVITED', 'ACTIVE'];
export const CALL_IN_BUTTON_INVITED_STATUSES: readonly string[] = ['INVITED', 'PENDING', 'ACTIVE'];

export const collabGroupHasInvitedViewer = (
  collaborators: Collaborators | null | undefined,
  viewerID: ViewerId,
  statuses = HIGHLIGHT_CARD_INVITED_STATUSES,
): boolean =>
  Boolean(viewerID) &&
  (collaborators ?? []).some(
    (member) => member?.user?.id === viewerID && statuses.includes(member?.status ?? ''),
  );
