import type { Domain } from '../../part';
import { resolvers } from './resolvers';

export const viewerCard: Domain = {
  title: 'Viewer card',
  resolvers,
};
