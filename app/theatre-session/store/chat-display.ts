import type { Change } from './change';

/** How the viewer wants chat to look, as the account's settings say. */
export interface ChatDisplayFacts {
  chatEmoteAnimationsEnabled: boolean;
  chatGifAnimationsEnabled: boolean;
  chatGifsEnabled: boolean;
  chatUseHighContrastColors: boolean;
}

export const INITIAL_CHAT_DISPLAY: ChatDisplayFacts = {
  chatEmoteAnimationsEnabled: true,
  chatGifAnimationsEnabled: true,
  chatGifsEnabled: true,
  chatUseHighContrastColors: false,
};

export const chatDisplayActions = (change: Change<ChatDisplayFacts>) => ({
  setChatEmoteAnimationsEnabled: (chatEmoteAnimationsEnabled: boolean) =>
    change({ chatEmoteAnimationsEnabled }),
  setChatGifAnimationsEnabled: (chatGifAnimationsEnabled: boolean) => change({ chatGifAnimationsEnabled }),
  setChatGifsEnabled: (chatGifsEnabled: boolean) => change({ chatGifsEnabled }),
  setChatUseHighContrastColors: (chatUseHighContrastColors: boolean) => change({ chatUseHighContrastColors }),
});
