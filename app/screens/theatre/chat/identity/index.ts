export { ChatIdentityPage } from './identity-page';
export { ChatIdentityPreview } from './preview';
export { useChatIdentity } from './use-chat-identity';
