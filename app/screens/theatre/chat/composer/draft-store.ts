import { createDraftStore } from '#app/platform';

/** The viewers' unsent chat lines, by the channel's login and their own. */
export const useChatDraftStore = createDraftStore('');
