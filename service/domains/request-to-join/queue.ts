/*
 * Keeps one call-in queue per channel and pushes its changes to the app. Functions that change the
 * queue end in publishQueue, except emptyQueue, which leaves that to its caller. Waiting viewers
 * exist only as heartbeats: addRequest writes the first, and dropSilentRequests removes those that
 * stop. An invitation moves a viewer out of the heartbeats and into the invited set.
 */
import { collaborationGroupUser, requestToJoin } from '#app/pubsub/topics';
import type { ServiceContext } from '../../part';
import { perWorld, type World, type WorldUser } from '../../world';

/**
 * The app is told to send at this interval, so the limit of 90 s allows for missed beats: a
 * request lapses when three intervals pass without one.
 */
export const HEARTBEAT_INTERVAL_MS = 30_000;
const SILENCE_LIMIT_MS = 90_000;

export interface QueueRules {
  followers: boolean;
  subs: boolean;
  audioOnly: boolean;
  followMinutes: number;
  subMonths: number;
  /** Whether requests need a verified phone number. */
  phone: boolean;
  cap: number;
}

export const DEFAULT_RULES: QueueRules = {
  followers: false,
  subs: false,
  audioOnly: false,
  followMinutes: 0,
  subMonths: 0,
  phone: false,
  cap: 50,
};

export interface Queue extends QueueRules {
  channel: WorldUser;
  status: string;
  /** How many requests the crowd has made. It has no app to send heartbeats. */
  crowd: number;
  /** The time of each waiting viewer's last heartbeat, by viewer id. */
  heartbeats: Map<string, number>;
  /**
   * Stays filled until changeQueue closes the queue. emptyQueue doesn't touch it.
   */
  invited: Set<WorldUser>;
}

const queuesOf = perWorld(() => new Map<string, Queue>());

/**
 * Creates a closed queue on first use and stores it, so every caller gets the same object for a
 * channel and may write to it.
 */
export function queueOf(world: World, channel: WorldUser): Queue {
  const queue = queuesOf(world).get(channel.id) ?? {
    ...DEFAULT_RULES,
    channel,
    status: 'CLOSED',
    crowd: 0,
    heartbeats: new Map(),
    invited: new Set(),
  };
  queuesOf(world).set(channel.id, queue);
  return queue;
}

export const sizeOf = (queue: Queue): number => queue.crowd + queue.heartbeats.size;

/**
 * Full is worked out and not stored, so a queue opens again by itself when somebody leaves. With a
 * cap of 50, a crowd of 48 and two viewers make it full. A cap of 0 means no limit, and a paused
 * or closed queue keeps its own status.
 */
export const statusOf = (queue: Queue): string =>
  queue.status === 'OPEN' && queue.cap > 0 && sizeOf(queue) >= queue.cap ? 'MAX_LIMIT_REACHED' : queue.status;

/**
 * Sends the rules, status and size in full each time, whatever changed. The lists of added and
 * removed viewers are empty unless the caller gives them.
 */
function publishQueue(
  service: ServiceContext,
  queue: Queue,
  { added = [], removed = [] }: { added?: string[]; removed?: string[] } = {},
): void {
  const viewers = (ids: string[]) => ids.map((id) => ({ viewer_id: id }));
  service.publish(requestToJoin(queue.channel.id), {
    type: 'request-to-join-viewer-update',
    data: {
      channel_id: queue.channel.id,
      queue_status: statusOf(queue),
      followers_enabled: queue.followers,
      subs_enabled: queue.subs,
      audio_only_enabled: queue.audioOnly,
      minimum_sub_length: queue.subMonths,
      minimum_follow_length: queue.followMinutes,
      updated_count: sizeOf(queue),
      viewer_added: viewers(added),
      viewers_removed: viewers(removed),
    },
  });
}

export function emptyQueue(queue: Queue): void {
  queue.crowd = 0;
  queue.heartbeats.clear();
}

export function changeQueue(
  service: ServiceContext,
  channel: WorldUser,
  change: Partial<QueueRules & Pick<Queue, 'status' | 'crowd'>>,
): void {
  // Assigns before the check, so a change that closes the queue also discards a crowd given with
  // it.
  const queue = Object.assign(queueOf(service.world, channel), change);
  if (queue.status === 'CLOSED') {
    emptyQueue(queue);
    queue.invited.clear();
  }
  publishQueue(service, queue);
}

function meetsRules(world: World, queue: Queue, viewer: WorldUser): boolean {
  // Only a ban without an end refuses here. No ban gives undefined, which isn't null, and a ban
  // with an end time passes too.
  if (world.roomOf(queue.channel.id).bans.get(viewer.id)?.expiresAt === null) return false;
  // The minimum lengths count only while their switch is on. With both switches on, meeting one of
  // the two is enough.
  if (!queue.followers && !queue.subs) return true;
  const follow = world.follows.get(viewer.id)?.get(queue.channel.id);
  const months = world.subscriptions.get(viewer.id)?.get(queue.channel.id);
  // A follow from 10 minutes ago meets a minimum of 10 but not of 11. With a minimum of 0 any
  // follow made up to now will do.
  const hasFollowed = !!follow && world.now() - Date.parse(follow.followedAt) >= queue.followMinutes * 60_000;
  return (
    (queue.followers && hasFollowed) || (queue.subs && months !== undefined && months >= queue.subMonths)
  );
}

/** Adds a viewer's request to the queue. Returns the code of the refusal, if any. */
export function addRequest(service: ServiceContext, queue: Queue, viewer: WorldUser): string | undefined {
  if (queue.heartbeats.has(viewer.id)) return 'USER_ALREADY_IN_QUEUE';
  // Full counts only for an open queue, so a paused one with as many requests still answers
  // QUEUE_NOT_OPEN below. Viewers who already wait are caught above, even when the queue is full.
  if (statusOf(queue) === 'MAX_LIMIT_REACHED') return 'QUEUE_FULL';
  if (queue.status !== 'OPEN') return 'QUEUE_NOT_OPEN';
  if (viewer === queue.channel || !meetsRules(service.world, queue, viewer)) return 'NOT_ELIGIBLE';
  if (queue.phone && !viewer.isPhoneNumberVerified) return 'PHONE_NUMBER_NOT_VERIFIED';
  queue.heartbeats.set(viewer.id, service.world.now());
  publishQueue(service, queue, { added: [viewer.id] });
}

export function removeRequest(service: ServiceContext, queue: Queue, viewerId: string): void {
  // Publishes only if the viewer was waiting, so callers needn't check first.
  if (queue.heartbeats.delete(viewerId)) publishQueue(service, queue, { removed: [viewerId] });
}

export function dropSilentRequests(service: ServiceContext): void {
  const { world } = service;
  for (const queue of queuesOf(world).values()) {
    // removeRequest deletes from the map that this loop walks. A Map allows that: the entries that
    // remain are still visited.
    for (const [viewerId, atMs] of queue.heartbeats) {
      if (world.now() - atMs >= SILENCE_LIMIT_MS) removeRequest(service, queue, viewerId);
    }
  }
}

/**
 * Works for a viewer who never asked to join as well: the invitation goes out, and the removal at
 * the end does nothing.
 */
export function inviteViewer(service: ServiceContext, queue: Queue, viewer: WorldUser): void {
  queue.invited.add(viewer);
  service.publish(collaborationGroupUser(viewer.id), {
    type: 'collaborator-updated',
    data: {
      operation: 'INVITED',
      user: {
        user_id: viewer.id,
        login: viewer.login,
        display_name: viewer.displayName,
        status: 'INVITED',
        role: 'GUEST',
      },
    },
  });
  removeRequest(service, queue, viewer.id);
}
