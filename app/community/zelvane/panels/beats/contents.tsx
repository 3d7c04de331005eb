import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CoreText, Title } from '#app/components';
import { useReduceMotion } from '#app/platform';
import type { ZelvaneEmote, ZelvanePayload } from '../../../kernel';
import { emoteImageUrl } from '../../art';
import { Picture, ScrollingText, ZelvaneAnimatedSection, ZelvaneMarqueeEmotes } from '../../pieces';

export const HEADLINE_MS = 7000;
const MAX_EMOTES = 5;

/** One bold statement over an optional caption, after an optional icon. */
export function Statement({ icon, text, caption }: { icon?: ReactNode; text: string; caption?: string }) {
  return (
    <ZelvaneAnimatedSection fadeInSlow>
      <View style={styles.statement}>
        {icon}
        <View style={styles.lines}>
          <CoreText bold textAlign="center" numberOfLines={caption ? 1 : 3}>
            {text}
          </CoreText>
          {caption ? (
            <CoreText type="caption" color="alt" textAlign="center" numberOfLines={2}>
              {caption}
            </CoreText>
          ) : null}
        </View>
      </View>
    </ZelvaneAnimatedSection>
  );
}

/** A title that crosses the card between two groups of the train's image. Reduced motion shows the text alone. */
export function Headline({ payload, text }: { payload: ZelvanePayload; text: string }) {
  if (useReduceMotion()) return <Statement text={text} />;
  return (
    <ScrollingText durationMs={HEADLINE_MS} animationKey={text}>
      <ZelvaneMarqueeEmotes payload={payload} testID="highlight-zelvane-marquee-emotes" />
      <Title size="title" numberOfLines={1}>
        {text}
      </Title>
      <ZelvaneMarqueeEmotes payload={payload} />
    </ScrollingText>
  );
}

/** A caption over a row of emotes. */
export const EmoteStatement = ({ text, emotes }: { text: string; emotes: readonly ZelvaneEmote[] }) => (
  <ZelvaneAnimatedSection direction="column">
    <CoreText bold numberOfLines={1}>
      {text}
    </CoreText>
    <View style={styles.emotes}>
      {emotes.slice(0, MAX_EMOTES).map(({ id, token }) => (
        <Picture key={id} uri={emoteImageUrl(id)} size={26} alt={token} />
      ))}
    </View>
  </ZelvaneAnimatedSection>
);

const styles = StyleSheet.create({
  statement: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  lines: { flexShrink: 1, gap: 2 },
  emotes: { flexDirection: 'row', gap: 6 },
});
