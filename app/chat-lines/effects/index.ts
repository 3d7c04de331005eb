export { chatMessageEffectsAnimated, messageEffectOf } from './kinds';
export { MessageEffect } from './message-effect';
