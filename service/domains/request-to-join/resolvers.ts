/*
 * Answers the app's queries and mutations about the call-in queue. Each one goes through
 * findQueue, which drops lapsed requests first, so answers don't depend on when the timer last
 * ran. The mutations share one wrapper that turns a code from queue.ts into an error in the
 * result.
 */
import type { GraphQLRequest, Resolver, Resolvers } from '../../part';
import type { WorldUser } from '../../world';
import { groupOf } from '../guests';
import {
  addRequest,
  dropSilentRequests,
  HEARTBEAT_INTERVAL_MS,
  type Queue,
  queueOf,
  removeRequest,
  sizeOf,
  statusOf,
} from './queue';

function findQueue({ service, world }: GraphQLRequest, channelID: string): Queue | undefined {
  dropSilentRequests(service);
  const channel = world.users.get(channelID);
  // An unknown channel gives undefined, while a known one gets a queue even if nobody has used it
  // yet.
  return channel && queueOf(world, channel);
}

/** Makes a mutation's resolver. `run` returns the code of a refusal, if any. */
const mutation =
  (run: (request: GraphQLRequest, queue: Queue, viewer: WorldUser) => string | undefined): Resolver =>
  (_source, { input }, request) => {
    const queue = findQueue(request, input.channelID);
    // Without a viewer or a known channel the answer is FORBIDDEN. Refusals are returned as data
    // and not thrown, so the heartbeat interval comes with them too.
    const code = queue && request.viewer ? run(request, queue, request.viewer) : 'FORBIDDEN';
    return { heartbeatIntervalMilliseconds: HEARTBEAT_INTERVAL_MS, error: code ? { code } : null };
  };

export const resolvers: Resolvers = {
  Query: {
    // A closed queue is a record too: the app applies push messages only to one that it has.
    requestToJoinViewerQueueInfo(_source, { channelID }, request) {
      const queue = findQueue(request, channelID);
      if (!queue) return null;
      return {
        id: `queue-${channelID}`,
        size: sizeOf(queue),
        status: statusOf(queue),
        maximumSize: queue.cap,
        isSubsEnabled: queue.subs,
        isFollowersEnabled: queue.followers,
        isAudioOnlyEnabled: queue.audioOnly,
        self: { isViewerInQueue: queue.heartbeats.has(request.viewer?.id ?? '') },
        minSubscriptionLength: queue.subMonths,
        minFollowingLength: queue.followMinutes,
      };
    },
    collaborationGroupByChannel(_source, { channelID }, request) {
      const queue = findQueue(request, channelID);
      const group = queue && groupOf(queue.channel);
      // A group exists if the channel already has guests or somebody has been invited from the
      // queue; otherwise there is nothing to show.
      if (!queue || (!group && queue.invited.size === 0)) return null;
      const id = group?.id ?? `call-${channelID}`;
      const member = (user: WorldUser, role: string, status: string) => ({
        id: `${id}-${user.id}`,
        role,
        status,
        user,
      });
      // Without a group of guests, the channel itself becomes the host. Channel 7 that invites
      // viewer 9 gives the group "call-7" with the members "call-7-7" and "call-7-9".
      const members = group?.collaborators ?? [member(queue.channel, 'HOST', 'ACTIVE')];
      return {
        id,
        collaborators: [...members, ...[...queue.invited].map((user) => member(user, 'GUEST', 'INVITED'))],
      };
    },
  },
  Mutation: {
    addViewerToRTJQueue: mutation(({ service }, queue, viewer) => addRequest(service, queue, viewer)),
    removeViewerFromRTJQueue: mutation(
      ({ service }, queue, viewer) => void removeRequest(service, queue, viewer.id),
    ),
    updateRTJHeartbeat: mutation(({ world }, queue, viewer) => {
      // A heartbeat renews a request but can't create one. If it comes after 90 s of silence,
      // findQueue has already dropped the request, and the viewer has to ask again.
      if (!queue.heartbeats.has(viewer.id)) return 'USER_NOT_IN_QUEUE';
      queue.heartbeats.set(viewer.id, world.now());
    }),
  },
};
