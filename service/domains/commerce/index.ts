import type { Domain } from '../../part';
import { resolvers } from './resolvers';

export const commerce: Domain = {
  title: 'Subscriptions',
  resolvers,
};
