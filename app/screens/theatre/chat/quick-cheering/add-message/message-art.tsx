/*
 * Splits a message at white space and draws each word by itself. A word is looked up among the
 * cheer tokens, then among the emotes, and stays plain text if neither gives an image.
 */
import { useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { getAmountColor, resolveCheermoteTokenImages } from '#app/commerce/cheermotes';
import type { CheermoteGroup } from '#app/commerce/quick-cheering';
import { CoreImage, CoreText, MAX_FONT_SIZE_MULTIPLIER, spacing, useTheme } from '#app/components';
import { EMOTE_SIZE, makeEmoteURL } from '#app/emotes';
import { useEmoteRender } from '../../room';
import { amountStyle } from '../tier-art';
import { buildQuickCheerArtIndex } from './art-index';

export interface MessageArtProps {
  text: string;
  groups: readonly CheermoteGroup[];
  /**
   * Looked up with the word exactly as it stands in the text, so case and attached punctuation
   * count.
   */
  emoteTokenMap: ReadonlyMap<string, { id: string }>;
}

/** A message as chat will show it: cheer tokens with their art, and emotes as images. */
export function MessageArt({ text, groups, emoteTokenMap }: MessageArtProps) {
  const theme = useTheme();
  const render = useEmoteRender();
  const index = useMemo(() => buildQuickCheerArtIndex(groups, theme.appearance), [groups, theme.appearance]);
  // A map finds only the message's own tokens, while a plain object would also answer to inherited
  // names such as `constructor`.
  const cheers = new Map(Object.entries(resolveCheermoteTokenImages(text, index)));

  function renderWord(word: string) {
    const cheer = cheers.get(word);
    const emote = emoteTokenMap.get(word);
    // The cheer's image comes first if a word is also an emote.
    const src = cheer?.url ?? (emote && makeEmoteURL(emote.id, render));
    if (!src) return <CoreText>{word}</CoreText>;
    // The rest of the word after the characters that the image replaces: `Cheer100` with an
    // `imageCharCount` of 5 leaves `100`. It is undefined for an emote, which then gets no amount.
    const amount = cheer && word.slice(cheer.imageCharCount);
    return (
      <>
        <CoreImage
          src={src}
          alt=""
          resizeMode="contain"
          style={styles.image}
          testID="quick-cheer-message-image"
        />
        {amount && (
          <Text
            maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
            style={amountStyle(theme, cheer.amountColor ?? getAmountColor(Number(amount)))}
          >
            {amount}
          </Text>
        )}
      </>
    );
  }
  // A word's offset is its key because words can repeat: the two in `hi hi` get 0 and 3.
  return (
    <View style={styles.words} aria-hidden testID="quick-cheer-message-art">
      {[...text.matchAll(/\S+/g)].map(({ 0: word, index: offset }) => (
        <View key={offset} style={styles.word}>
          {renderWord(word)}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  words: { flexDirection: 'row', flexWrap: 'wrap', columnGap: spacing.s0050, padding: spacing.s0100 },
  word: { flexDirection: 'row', alignItems: 'center', minHeight: EMOTE_SIZE, maxWidth: '100%' },
  image: { width: EMOTE_SIZE, height: EMOTE_SIZE },
});
