export { EmailVerificationSheet, PhoneVerificationSheet } from './lazy-sheets';
export { makeVerificationTracker } from './tracking';
export { useChatVerificationSheets } from './use-chat-verification-sheets';
export { type VerifyKind, verifyKindForReason } from './verify-kind';
