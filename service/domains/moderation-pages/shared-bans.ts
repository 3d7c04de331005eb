/*
 * Keeps, per world, each channel's settings for sharing bans and the requests between channels,
 * and answers the GraphQL fields and mutations on them. A mutation first checks that the viewer
 * may moderate the channel, then validates, stores and announces, in that order, so a refusal
 * leaves no trace and listeners who reload find the new state. Requests are held once and seen
 * from both sides: what a channel may do with one depends on whether it asked or was asked.
 */
import { modLog } from '#app/pubsub/topics';
import { mayModerate } from '../../chat/rules';
import type { Resolver, Resolvers, ServiceContext } from '../../part';
import { perWorld, type World, type WorldUser } from '../../world';
import { notSharingOf } from '../mod-logs';

interface SharingSettings {
  isEnabled: boolean;
  shareWithTypes: string[];
  treatment: string;
}

interface SharingRequest {
  id: string;
  isAccepted: boolean;
  requestingUser: WorldUser;
  requestedUser: WorldUser;
}

const AUDIENCES = ['ALL', 'AFFILIATES', 'PARTNERS', 'MUTUAL_FOLLOWERS', 'FRIENDS'];
const TREATMENTS = ['RESTRICTED', 'ACTIVE_MONITORING'];
/**
 * Handed out to each channel without saved settings, so it must not be mutated; an update stores a
 * merged copy instead.
 */
const DEFAULT_SETTINGS: SharingSettings = {
  isEnabled: true,
  shareWithTypes: ['PARTNERS'],
  treatment: 'RESTRICTED',
};

const stateOf = perWorld(() => ({
  settings: new Map<string, SharingSettings>(),
  requests: new Map<string, SharingRequest>(),
}));

const settingsOf = (world: World, channelId: string) =>
  stateOf(world).settings.get(channelId) ?? DEFAULT_SETTINGS;

/** A second request between the same two channels replaces the first. */
export function addRequest(
  world: World,
  requestingUser: WorldUser,
  requestedUser: WorldUser,
  isAccepted = false,
): void {
  // The id has a direction: when 7 asks 9 it is "7-9", while 9 asking 7 would be a separate entry,
  // "9-7".
  const id = `${requestingUser.id}-${requestedUser.id}`;
  stateOf(world).requests.set(id, { id, isAccepted, requestingUser, requestedUser });
}

/** Tells the channels' moderators that settings or requests have changed. */
export function announceChange({ world, publish }: ServiceContext, ...channels: WorldUser[]): void {
  for (const channel of channels) {
    // The broadcaster has a topic too; the set keeps one who is also listed as a moderator from
    // being told twice.
    for (const id of new Set([channel.id, ...world.roomOf(channel.id).moderators])) {
      publish(modLog(id, channel.id), { type: 'bans_sharing_update', data: { channel_id: channel.id } });
    }
  }
}

/**
 * Finds requests in both directions, pending or accepted. It compares user objects, not ids, so
 * pass the object the world holds.
 */
const requestsOf = (world: World, channel: WorldUser) =>
  [...stateOf(world).requests.values()].filter(
    ({ requestingUser, requestedUser }) => requestingUser === channel || requestedUser === channel,
  );

/**
 * Also serves as the permission check in `answerSharedBanRequest`: the asker of a pending request
 * can only cancel it, and once accepted either side can only remove it.
 */
function actionsOn({ isAccepted, requestedUser }: SharingRequest, channel: WorldUser): string[] {
  if (isAccepted) return ['remove'];
  return requestedUser === channel ? ['accept', 'deny'] : ['cancel'];
}

const refusal = (code: string) => ({ error: { code } });

/**
 * Needs only the parent's id and reads when the field is resolved, so it sees what a mutation has
 * just saved.
 */
const setting =
  (field: keyof SharingSettings): Resolver =>
  ({ id }, _args, { world }) =>
    settingsOf(world, id)[field];

export const resolvers: Resolvers = {
  BansSharingSettings: {
    isEnabled: setting('isEnabled'),
    shareWithTypes: setting('shareWithTypes'),
    treatment: setting('treatment'),
  },
  ModerationSettings: {
    // Null means the viewer may not see the requests; a moderator of a channel without any gets an
    // empty list.
    sharedBanRequests: ({ owner }, _args, { world, viewer }) =>
      viewer && mayModerate(world, viewer, owner) ? requestsOf(world, owner) : null,
  },
  Mutation: {
    updateBansSharingSettings(_root, { input }, { world, viewer, service }) {
      // The flag is split off because it lives in the set from `notSharingOf`, not among the
      // settings.
      const { channelID, isModCommentsSharingDisabled, ...changes } = input;
      const channel = world.users.get(channelID);
      if (!viewer || !channel || !mayModerate(world, viewer, channel)) return refusal('FORBIDDEN');
      // Input may be partial: a new treatment alone keeps the saved or default audiences. The
      // merged whole is then validated.
      const settings: SharingSettings = { ...settingsOf(world, channel.id), ...changes };
      // An empty list of audiences passes, as `every` holds for it; a null list doesn't.
      const isValid =
        TREATMENTS.includes(settings.treatment) &&
        settings.shareWithTypes?.every((type) => AUDIENCES.includes(type));
      if (!isValid) return refusal('INVALID_SETTINGS');

      stateOf(world).settings.set(channel.id, settings);
      const notSharing = notSharingOf(world);
      // Strict comparisons, so a flag that is left out or null changes nothing.
      if (isModCommentsSharingDisabled === true) notSharing.add(channel);
      if (isModCommentsSharingDisabled === false) notSharing.delete(channel);
      announceChange(service, channel);
      return { settings: { id: channel.id, isModCommentsSharingDisabled: notSharing.has(channel) } };
    },
    askToShareBans(_root, { input: { channelID, targetChannelID } }, { world, viewer, service }) {
      const channel = world.users.get(channelID);
      const target = world.users.get(targetChannelID);
      if (!viewer || !channel || !mayModerate(world, viewer, channel)) return refusal('FORBIDDEN');
      if (!target || target === channel) return refusal('INVALID_CHANNEL');
      // Looks in both directions, so a channel can't ask one that has already asked it or that it
      // already shares with.
      const isKnown = requestsOf(world, channel).some(
        ({ requestingUser, requestedUser }) => requestingUser === target || requestedUser === target,
      );
      if (isKnown) return refusal('ALREADY_REQUESTED');
      addRequest(world, channel, target);
      announceChange(service, channel, target);
      return { channel: { id: channel.id, owner: channel } };
    },
    answerSharedBanRequest(_root, { input: { channelID, requestID, action } }, { world, viewer, service }) {
      const channel = world.users.get(channelID);
      if (!viewer || !channel || !mayModerate(world, viewer, channel)) return refusal('FORBIDDEN');
      // Searching only this channel's requests keeps its moderators from answering one between two
      // other channels.
      const request = requestsOf(world, channel).find(({ id }) => id === requestID);
      if (!request) return refusal('REQUEST_NOT_FOUND');
      if (!actionsOn(request, channel).includes(action)) return refusal('INVALID_ACTION');

      // Accepting changes the stored object in place. Deny, cancel and remove all drop the entry,
      // after which either channel may ask again.
      if (action === 'accept') request.isAccepted = true;
      else stateOf(world).requests.delete(request.id);
      announceChange(service, request.requestingUser, request.requestedUser);
      return { channel: { id: channel.id, owner: channel } };
    },
  },
};
