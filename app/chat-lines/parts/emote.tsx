/*
 * Renders one emote of a chat line as an inline image. Its address is worked out on each render
 * from the emote's size, the screen's density, the theme and the animation settings, and
 * InlineImage does the drawing and pressing. The label for an emote's details takes `intl` as an
 * argument, so it can also be built outside a component.
 */
import type { IntlShape } from 'react-intl';
import { PixelRatio } from 'react-native';
import { defineMessages, useTheme } from '#app/components';
import { EMOTE_SIZE, inlineEmoteScale, makeEmoteURL } from '#app/emotes';
import { useChatDisplaySettings, useChatRowAnimates } from '../surroundings/row-settings';
import { InlineImage } from './elements';

const messages = defineMessages({
  // Names the sheet, and the action that opens it.
  details: { id: 'EmoteCard.sheetOf', defaultMessage: '{emoteCode} emote details' },
});

export const emoteDetailsLabel = (intl: IntlShape, emoteCode: string): string =>
  intl.formatMessage(messages.details, { emoteCode });

export interface EmotePartProps {
  emoteId: string;
  /** The emote's code, as it was typed. */
  token: string;
  size?: number;
  onPress?: (emoteId: string, token: string) => void;
}

export function EmotePart({ emoteId, token, size = EMOTE_SIZE, onPress }: EmotePartProps) {
  const { appearance } = useTheme();
  const { emoteAnimationsEnabled } = useChatDisplaySettings();
  const rowAnimates = useChatRowAnimates();
  // An emote moves only if the viewer's setting and the row both allow it. Above EMOTE_SIZE the
  // scale is 3, whatever the pixel ratio.
  const src = makeEmoteURL(emoteId, {
    scale: size > EMOTE_SIZE ? 3 : inlineEmoteScale(PixelRatio.get()),
    animated: emoteAnimationsEnabled && rowAnimates,
    theme: appearance,
  });
  // InlineImage on the web turns the image into a focusable button as soon as it gets an
  // `onPress`, so the wrapper is made only when there is a handler.
  return (
    <InlineImage src={src} alt={token} size={size} onPress={onPress && (() => onPress(emoteId, token))} />
  );
}
