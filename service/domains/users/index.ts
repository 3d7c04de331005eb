import type { Domain } from '../../part';
import { resolvers } from './resolvers';

export const users: Domain = {
  title: 'Users',
  resolvers,
};
