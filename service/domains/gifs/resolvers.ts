/*
 * Tells the app whether a channel offers GIFs, and sends a chosen GIF as a chat message. Sending
 * runs through its checks in order: permission, outage, tier, picture, cool-down and then the
 * chat's own rules. The first that fails names the error, and nothing is stored or said before all
 * have passed.
 */
import { randomUUID } from 'node:crypto';
import { messageLine } from '../../chat/lines';
import { admitMessage } from '../../chat/rules';
import type { Resolvers } from '../../part';
import type { WorldUser } from '../../world';
import { subscriptionOf } from '../subscriptions';
import { gifWithId } from './catalogue';
import { pictureOf } from './provider';
import { gifStateOf } from './state';

const permitsGifs = (channel: WorldUser) => channel.isPartner === true;

export const resolvers: Resolvers = {
  Query: {
    gifPickerConfig(_source, { channelID }, { world }) {
      const channel = world.users.get(channelID);
      if (!channel) return null;
      if (!permitsGifs(channel)) return { isEnabled: false };
      const contentRating = channel.login === 'orla' ? 'PG_13' : 'G_PG';
      return { isEnabled: true, apiKey: gifStateOf(world).apiKey, contentRating };
    },
  },
  Mutation: {
    sendGifMessage(_source, { input }, { service, world, viewer }) {
      const state = gifStateOf(world);
      const channel = world.users.get(input.channelID);
      if (!viewer || !channel || !permitsGifs(channel)) return { error: 'NOT_AUTHORIZED' };
      if (state.isSendingDown) return { error: 'TEMPORARILY_UNAVAILABLE' };
      const tier = subscriptionOf(world, viewer, channel)?.tier;
      // No subscription and tier 1000 get the same answer.
      if (!tier || tier === '1000') return { error: 'TIER_TOO_LOW' };
      const gif = gifWithId(input.gifID);
      // Everybody's phone requests the picture, so a stranger's server would learn who watches.
      if (!gif || input.gifURL !== pictureOf(gif, service.origin())) return { error: 'INVALID_GIF' };
      const waitMs = (state.cooldownEnds.get(viewer.id) ?? 0) - world.now();
      // Rounded up, so that 1 ms left reads as 1 second and not 0.
      if (waitMs > 0) return { error: 'COOLDOWN', secondsUntilCanSend: Math.ceil(waitMs / 1000) };

      const id = randomUUID();
      const text = `[${gif.title}]`;
      const verdict = admitMessage(service, { id, user: viewer, channel, text });
      if (verdict && verdict !== 'withheld') return { error: verdict.dropReason };
      // Set after the chat's verdict, so a dropped message costs no cool-down. A withheld one
      // does, and its sender gets an id as usual, though nothing is said in chat.
      state.cooldownEnds.set(viewer.id, world.now() + state.cooldownSeconds * 1000);
      // The range includes its last character: "[spinning blue cat]" has 19, hence 0-18. Encoding
      // the address hides its colons, which separate the fields here.
      const gifs = `0-${text.length - 1}:${gif.id}:${encodeURIComponent(input.gifURL)}`;
      if (!verdict) service.sayInChat(channel.login, messageLine(world, viewer, channel, text, { id, gifs }));
      return { message: { id } };
    },
  },
};
