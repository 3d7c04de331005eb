import type { Change } from './change';

/** The viewer's display settings for chat, from their account. */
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
