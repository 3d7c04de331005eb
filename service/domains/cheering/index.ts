import type { Domain } from '../../part';
import { resolvers } from './resolvers';

export const cheering: Domain = {
  title: 'Cheering',
  resolvers,
};
