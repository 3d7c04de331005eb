import { lazyComponent } from '#app/components';

/** Loads with the first question: reading an address as a browser does takes much code. */
export const LinkConfirmationDialog = lazyComponent(
  async () => (await import('./link-confirmation')).LinkConfirmationDialog,
);
export {
  chatLinkConfirmationDismissed,
  openChatLinkTarget,
  toWebAddress,
  useLinkNeedsConfirmation,
} from './links';
