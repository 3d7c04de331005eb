/*
 * Draws the page for one subscription tier, with its emote cards on both sides of the channel's
 * avatar and a caption from formatTierCaption. The glow goes into the frame's art area, while the
 * balloon, cards and sparkles form a decoration over the whole page, behind the caption. Both
 * layers are mounted only while the page is in view, and that is what restarts the effects. The
 * caption stays mounted throughout.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import type { TierNumber } from '#app/commerce/subscriptions';
import type { AnimationEngine } from '#app/components';
import {
  LockedEmoteCard,
  RadialGlowPulse,
  SparkleBurst,
  TieredSubscriptionsBalloonContent,
} from '../../effects';
import type { MarqueeData, TierMarqueeData } from '../data';
import { MarqueePageFrame, MarqueeText, useMarqueeContentBandHeight } from './frame';
import { formatTierCaption } from './tier-wording';

const TEST_ID = 'marquee-tier-page';
const MAX_CARD_SIZE = 40;
const CARD_GAP = 6;
/** The room between the two rows of cards, into which the avatar rises. */
const AVATAR_GAP = 68;

interface TierPageProps {
  tier: TierNumber;
  benefits: TierMarqueeData;
  channel: MarqueeData;
  engine: AnimationEngine;
  /** Whether the page is in view. The effects start again whenever it comes into view, and don't run out of view. */
  isInView: boolean;
}

function EmoteCards({ tier, benefits: { emoteCards }, engine }: TierPageProps) {
  const height = useMarqueeContentBandHeight();
  // The band is 76 high in portrait, so the cards get their full 40. In landscape it is 36, which
  // leaves 30 after the gap that the row style puts above them.
  const size = Math.min(MAX_CARD_SIZE, height - CARD_GAP);
  const cards = emoteCards.map((card, index) => (
    <LockedEmoteCard key={card.url} {...card} engine={engine} index={index} tier={tier} size={size} />
  ));
  // An odd card goes to the right: three cards split into one and two, and a single card leaves
  // the left row empty. Both rows are still rendered, so the gap for the avatar stays in the
  // middle.
  const half = Math.floor(cards.length / 2);
  return (
    <View style={[styles.cards, { height }]}>
      <View style={[styles.row, styles.leading]}>{cards.slice(0, half)}</View>
      <View style={styles.row}>{cards.slice(half)}</View>
    </View>
  );
}

/** What one tier brings: its emotes unlock beside the channel's avatar. */
export function MarqueeTierPage(props: TierPageProps) {
  const { tier, benefits, channel, engine, isInView } = props;
  const { title, subtitle } = formatTierCaption(useIntl(), tier, benefits);
  const effect = { tier, engine, testID: TEST_ID };
  return (
    <MarqueePageFrame
      art={isInView && <RadialGlowPulse {...effect} />}
      decoration={
        isInView && (
          <View key={tier} style={StyleSheet.absoluteFill} pointerEvents="none" aria-hidden>
            <TieredSubscriptionsBalloonContent
              tier={tier}
              engine={engine}
              avatarUrl={channel.avatarUrl}
              channelName={channel.channelName}
            />
            <EmoteCards {...props} />
            <SparkleBurst {...effect} />
          </View>
        )
      }
      caption={
        <>
          <MarqueeText numberOfLines={1}>{title}</MarqueeText>
          <MarqueeText type="caption" numberOfLines={1}>
            {subtitle}
          </MarqueeText>
        </>
      }
      testID={TEST_ID}
    />
  );
}

const styles = StyleSheet.create({
  cards: { flexDirection: 'row', alignItems: 'center', gap: AVATAR_GAP, paddingTop: CARD_GAP },
  row: { flex: 1, flexDirection: 'row', gap: CARD_GAP },
  leading: { justifyContent: 'flex-end' },
});
