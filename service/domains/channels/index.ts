/*
 * Registers the channel queries and permission checks as one service domain.
 */
import type { Domain } from '../../part';
import { resolvers } from './resolvers';

export const channels: Domain = {
  title: 'Channels',
  resolvers,
};
