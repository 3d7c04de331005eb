import type { ReactNode } from 'react';
import { PixelRatio, StyleSheet } from 'react-native';
import { CoreImage, CoreText, useTheme } from '#app/components';
import { inlineEmoteScale, makeEmoteURL } from '#app/emotes';
import { useReduceMotion } from '#app/platform';
import type { ClipComment } from '../model';

const styles = StyleSheet.create({
  // Inline images stand on the baseline; this centres them on the line.
  emote: { width: 20, height: 20, transform: [{ translateY: 4 }] },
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
      <CoreImage
        key={from}
        src={makeEmoteURL(emoteID, imageOptions)}
        alt={body.slice(from, toExclusive)}
        resizeMode="contain"
        style={styles.emote}
      />,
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
