/*
 * Plays the subscription effects once per animation engine, stacked for comparison, and shows the
 * badge progress animation by itself. The engine is passed explicitly to each effect, and a shared
 * run counter restarts them all together.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { type AnimationEngine, Button } from '#app/components';
import { DEFAULT_BADGE_PNG, KERNEL_1_PNG } from '#app/screens/theatre/subscriptions/art';
import {
  BadgeProgressAnimation,
  LockedEmoteCard,
  RadialGlowPulse,
  SparkleBurst,
  TieredSubscriptionsBalloonContent,
} from '#app/screens/theatre/subscriptions/effects';
import type { Specimens } from '../specimen';

/**
 * The order here is the order on screen, and each name also ends up in a test ID such as
 * effects-none.
 */
const ENGINES: AnimationEngine[] = ['ui-thread', 'built-in', 'none'];
const PAGE = { height: 120, overflow: 'hidden', backgroundColor: '#451093' } as const;
/**
 * Takes the card out of the layout flow and places it inside the page. With a top of 72 and a size
 * of 40 it ends at 112, within the page's height of 120, so the page does not clip it.
 */
const CARD = { position: 'absolute', top: 72, left: 24 } as const;

/** Shows the same effects on each engine, to compare them. */
function TierEffects() {
  // Part of each page's key: going from ui-thread-0 to ui-thread-1 remounts that page, so its
  // effects start over.
  const [run, setRun] = useState(0);
  return (
    <>
      {ENGINES.map((engine) => (
        <View key={`${engine}-${run}`} style={PAGE} testID={`effects-${engine}`}>
          <RadialGlowPulse tier={3} engine={engine} testID="tier" />
          <TieredSubscriptionsBalloonContent tier={3} engine={engine} avatarUrl="" channelName="Orla" />
          <View style={CARD}>
            <LockedEmoteCard
              engine={engine}
              index={0}
              tier={3}
              size={40}
              url={KERNEL_1_PNG}
              fallbackUrl={KERNEL_1_PNG}
            />
          </View>
          <SparkleBurst tier={3} engine={engine} testID="tier" />
        </View>
      ))}
      <Button onPress={() => setRun(run + 1)}>Play the effects again</Button>
    </>
  );
}

export default {
  TierEffects,
  // Current and next badge use the same picture, so the animation is shown without a change of
  // artwork.
  BadgeProgressAnimation: () => (
    <BadgeProgressAnimation currentBadgeUrl={DEFAULT_BADGE_PNG} nextBadgeUrl={DEFAULT_BADGE_PNG} />
  ),
} satisfies Specimens;
