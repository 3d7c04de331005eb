import type { Domain } from '../../part';
import { resolvers } from './resolvers';

export const chatRoom: Domain = {
  title: 'Chat room',
  resolvers,
};
