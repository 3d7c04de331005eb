export { LinkConfirmationDialog } from './link-confirmation';
export {
  chatLinkConfirmationDismissed,
  openChatLinkTarget,
  toWebAddress,
  useLinkNeedsConfirmation,
} from './links';
