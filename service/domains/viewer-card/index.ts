import type { Domain } from '../../part';
import { resolvers } from './resolvers';

export const viewerCard: Domain = {
  title: 'Viewer card',
  resolvers,
  thingsToTry: [{ title: 'A chatter’s card', hint: 'Tap a name in chat.', channel: 'orla' }],
};
