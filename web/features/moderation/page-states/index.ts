export { ActionButton } from './action-button';
export { AccessDenied, LoadFailed, NotFound, SignInRequired } from './dead-ends';
export { type ModeratedChannel, ModeratedChannelGate } from './moderated-channel-gate';
export { MissingContent, Section } from './section';
export { showFailure } from './show-failure';
export { useAutosave } from './use-autosave';
