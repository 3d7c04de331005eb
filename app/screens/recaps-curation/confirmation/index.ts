export { RecapsCurationConfirmationScreen } from './confirmation-screen';
export { ConfirmationKeyboardAvoidingView } from './keyboard-avoiding-view';
export { RecapsCurationConfirmationSheet } from './sheet';
