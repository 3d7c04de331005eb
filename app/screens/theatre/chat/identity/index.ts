export { ChatIdentityPage } from './identity-page';
export { ChatIdentityPreview } from './preview';
