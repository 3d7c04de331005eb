import type { Domain } from '../../part';
import { resolvers } from './resolvers';

export const emotes: Domain = {
  title: 'Emotes',
  resolvers,
};
