/** Whom a flag is assigned for, by the id that its configuration carries. */
const ENTITY_TYPES = new Map([
  [143, 'user-id'],
  [144, 'device-id'],
  [145, 'channel-id'],
  [1026, 'arbitrary-id'],
] as const);

export type EntityType = 'user-id' | 'device-id' | 'channel-id' | 'arbitrary-id';

export const entityTypeFromId = (id: unknown): EntityType | undefined => ENTITY_TYPES.get(id as 143);
