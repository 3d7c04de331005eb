export { type PortalIdentity, usePortalIdentity } from './portal-identity';
export { resolveViewerId, useResolvedViewerId } from './viewer-id';
