import type { Domain } from '../../part';
import { resolvers } from './resolvers';

export const chatRestrictions: Domain = {
  title: 'Chat restrictions',
  resolvers,
};
