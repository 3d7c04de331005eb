export { type HeldMessage, heldMessageOf } from './held-message';
export { resolveAuthorColor } from './held-message-body';
export { HeldMessageLine } from './held-message-line';
export { heldActionMessages, heldOutcomeMessages } from './messages';
export { vodeDerRejectedPromptText } from './prompts';
export { noteVodeDerDecision, useVodeDerResolution } from './resolved-store';
export { VodeDerChatLine } from './vodeder-line';
