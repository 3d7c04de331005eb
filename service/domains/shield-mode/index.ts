/*
 * Keeps the set of shielded channels of each world, which the query reads and the mutation
 * changes. A change through the mutation is also published on the channel's topic. Playing the
 * example message first adds the channel to the same set, so that a later query agrees with it.
 */
import { shieldMode as shieldModeTopic } from '#app/pubsub/topics';
import { mayModerate } from '../../chat/rules';
import type { Domain } from '../../part';
import { perWorld } from '../../world';

/** The ids of the channels whose Shield Mode is on. */
const shieldedOf = perWorld(() => new Set<string>());

export const shieldMode: Domain = {
  title: 'Shield Mode',
  resolvers: {
    Query: {
      // A channel id that the world doesn't know reads as not shielded.
      channelShieldMode: (_source, { channelID }, { world }) => ({
        id: channelID,
        isActive: shieldedOf(world).has(channelID),
      }),
    },
    Mutation: {
      setChannelShieldModeStatus(_source, { input }, { service, world, viewer }) {
        const channel = world.users.get(input.channelID);
        if (!viewer || !channel || !mayModerate(world, viewer, channel)) return { error: 'FORBIDDEN' };
        const shielded = shieldedOf(world);
        const isActive = input.shieldModeStatus === 'SHIELD';
        // A request for the present state changes and publishes nothing; it answers with that
        // state and ALREADY_SET.
        if (shielded.has(channel.id) === isActive) return { isActive, error: 'ALREADY_SET' };
        shielded[isActive ? 'add' : 'delete'](channel.id);
        service.publish(shieldModeTopic(channel.id), {
          type: 'UPDATE_CHANNEL_MODERATION_MODE',
          data: { is_shield_mode_active: isActive },
        });
        return { isActive };
      },
    },
  },
  beforePlay: { 'shield-mode': ({ channel }, { world }) => void shieldedOf(world).add(channel.id) },
  thingsToTry: [
    {
      title: 'The channel’s modes',
      hint: 'Open the chat settings: another moderator has turned on Shield Mode.',
      channel: 'marlow',
      steps: [['play', { event: 'shield-mode', channel: 'marlow' }]],
    },
  ],
};
