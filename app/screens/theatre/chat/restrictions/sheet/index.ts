export { ChatRestrictionsHost } from './host';
export { type RestrictionSurfaces, useRestrictionSurfaces } from './use-restriction-surfaces';
