import type { ReactNode } from 'react';
import { PixelRatio, StyleSheet, View } from 'react-native';
import { CoreImage, CoreText, useTheme } from '#app/components';
import { inlineEmoteScale, makeEmoteURL } from '#app/emotes';
import { useReduceMotion } from '#app/platform';
import type { ClipComment } from '../model';

const styles = StyleSheet.create({
  // Inline views stand on the baseline; the shift centres the emote on the line. It is higher than its box, since Android
  // moves the line's text down for a box of that height, and cuts off the letters' tails.
  inline: { width: 20, height: 12, justifyContent: 'flex-end', transform: [{ translateY: 4 }] },
  emote: { width: 20, height: 20 },
});

/** A comment's text with its emotes. Of two overlapping emotes, the first shows. */
export function CommentBody({ comment: { body, emotes } }: { comment: ClipComment }) {
  const imageOptions = {
    scale: inlineEmoteScale(PixelRatio.get()),
    animated: !useReduceMotion(),
    theme: useTheme().appearance,
  };
  const parts: ReactNode[] = [];
  let position = 0;
  for (const { emoteID, from, toExclusive } of [...emotes].sort((a, b) => a.from - b.from)) {
    if (from < position) continue;
    parts.push(
      body.slice(position, from),
      <View key={from} style={styles.inline}>
        <CoreImage
          src={makeEmoteURL(emoteID, imageOptions)}
          alt={body.slice(from, toExclusive)}
          resizeMode="contain"
          style={styles.emote}
        />
      </View>,
    );
    position = toExclusive;
  }
  return (
    <CoreText>
      {parts}
      {body.slice(position)}
    </CoreText>
  );
}
