export { clearIdentityCookies, IDENTITY_COOKIES } from './cookies';
export { type PortalIdentity, usePortalIdentity } from './portal-identity';
export { resolveViewerId, useResolvedViewerId } from './viewer-id';
