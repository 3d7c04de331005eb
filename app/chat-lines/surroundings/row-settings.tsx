import { createContext, useContext, useMemo } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import type { TextShadowName } from '#app/components';

// Display settings that a surface provides to all its rows. Without a provider, lines use the defaults.

export interface ChatDisplaySettings {
  emoteAnimationsEnabled: boolean;
  gifAnimationsEnabled: boolean;
  showsGifs: boolean;
  useHighContrastColors: boolean;
}

export interface ChatLineEmphasis {
  overMediaShadow: boolean;
  textShadow?: TextShadowName;
}

export const OVER_MEDIA_EMPHASIS: ChatLineEmphasis = { overMediaShadow: true };
export const OVER_VIDEO_CHAT_EMPHASIS: ChatLineEmphasis = {
  overMediaShadow: false,
  textShadow: 'overVideoChat',
};

/** The most lines of text in a row where space is short. */
export const COLLAPSED_CHAT_LINE_MAX_LINES = 3;

const DisplaySettings = createContext<ChatDisplaySettings>({
  emoteAnimationsEnabled: true,
  gifAnimationsEnabled: true,
  showsGifs: true,
  useHighContrastColors: false,
});
const RowAnimates = createContext(true);
const MaxLines = createContext<number | undefined>(undefined);
const Emphasis = createContext<ChatLineEmphasis | undefined>(undefined);
const VerticalPadding = createContext<number | undefined>(undefined);
const HorizontalPadding = createContext<number | undefined>(undefined);
const InsideGroup = createContext(false);
const LineTap = createContext<(() => void) | undefined>(undefined);

/** Provides the handler of plain taps on lines. On a phone, a line that takes long presses hides taps from its list. */
export const ChatLineTapProvider = LineTap.Provider;
export const useChatLineTap = () => useContext(LineTap);

export const ChatDisplaySettingsProvider = DisplaySettings.Provider;
export const useChatDisplaySettings = () => useContext(DisplaySettings);

export const ChatRowAnimatesProvider = RowAnimates.Provider;
export const useChatRowAnimates = () => useContext(RowAnimates);

export const ChatLineMaxLinesProvider = MaxLines.Provider;
export const useChatLineMaxLines = () => useContext(MaxLines);

export const ChatLineEmphasisProvider = Emphasis.Provider;
export const useChatLineEmphasis = () => useContext(Emphasis);

export const ChatRowVerticalPaddingProvider = VerticalPadding.Provider;
export const useChatRowVerticalPadding = () => useContext(VerticalPadding);

export const ChatRowHorizontalPaddingProvider = HorizontalPadding.Provider;
export const useChatRowHorizontalPadding = () => useContext(HorizontalPadding);

/** True inside an event line that a screen reader takes as one element. */
export const EventLineGroupProvider = InsideGroup.Provider;
export const useInsideEventLineGroup = () => useContext(InsideGroup);

export function useChatRowHorizontalPaddingStyle(base: StyleProp<ViewStyle>): StyleProp<ViewStyle> {
  const paddingHorizontal = useChatRowHorizontalPadding();
  return useMemo(
    () => (paddingHorizontal === undefined ? base : [base, { paddingHorizontal }]),
    [base, paddingHorizontal],
  );
}
