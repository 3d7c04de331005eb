import { createViewerStore, withoutSent } from '#app/platform';

interface QuickCheering {
  open: boolean;
  page: string;
  /** The whole message, with the cheers in it. */
  addMessageText: string;
  /** True while the viewer buys Zibs, or reads why they can't chat, and will come back to the sheet. */
  reopenAfterStore: boolean;
}

const INITIAL: QuickCheering = { open: false, page: 'cheer', addMessageText: '', reopenAfterStore: false };

const store = createViewerStore(() => INITIAL);

/** Opens the sheet with fresh state. */
export const openQuickCheering = (): void => store.setState({ ...INITIAL, open: true });

export const closeQuickCheering = (): void => store.setState({ open: false });

/** Closes the sheet for good: a store that is still open won't bring it back. */
export const abandonQuickCheering = (): void => store.setState({ open: false, reopenAfterStore: false });

/** Forgets a message that has been sent, but not what the viewer has written since. An open sheet stays open. */
export const forgetSentCheer = (sent: string): void =>
  store.setState(({ open, addMessageText }) => {
    const unsent = withoutSent(addMessageText, sent);
    return unsent ? { addMessageText: unsent } : { ...INITIAL, open };
  });

export const armQuickCheeringReopen = (): void => store.setState({ reopenAfterStore: true });

/** Reopens the sheet as the viewer left it. */
export function reopenQuickCheeringAfterStore(): void {
  if (store.getState().reopenAfterStore) store.setState({ open: true, reopenAfterStore: false });
}

export const getQuickCheeringReopenAfterStore = (): boolean => store.getState().reopenAfterStore;
export const getQuickCheerAddMessageText = (): string => store.getState().addMessageText;
export const setQuickCheerPage = (page: string): void => store.setState({ page });
export const setQuickCheerAddMessageText = (addMessageText: string): void =>
  store.setState({ addMessageText });

/** Notifies the listener only when the page changes. */
export const subscribeQuickCheerPage = (listener: (page: string) => void): (() => void) =>
  store.subscribe(({ page }, previous) => {
    if (page !== previous.page) listener(page);
  });

export const useQuickCheeringOpen = (): boolean => store(({ open }) => open);
export const useQuickCheerPage = (): string => store(({ page }) => page);
export const useQuickCheerAddMessageText = (): string => store((state) => state.addMessageText);

export const getQuickCheeringOpenForTest = (): boolean => store.getState().open;
export const resetQuickCheeringOpenForTest = (): void => store.setState(INITIAL);
