/*
 * Assembles the name colour and badge domain, and re-exports the two functions through which other
 * domains can give users badges.
 */
import type { Domain } from '../../part';
import { resolvers } from './resolvers';

export { grantGlobalBadge, upgradeChannelBadge } from './state';

export const chatIdentity: Domain = {
  title: 'Name colour and badges',
  resolvers,
  flags: { 'pemmaro-nimbo-custom-color-upsell': true },
  thingsToTry: [
    {
      title: 'Your own look in chat',
      hint: 'Chat settings, then "Chat identity". Ada has Nimbo, so she may mix a colour of her own.',
      as: 'ada',
      channel: 'orla',
    },
  ],
};
