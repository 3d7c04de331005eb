/*
 * Presents the offer that unlocks an emote: the enlarged emote, the terms, a button to take the
 * offer, and a grid of the emotes that come with it. Selecting in the grid changes only the local
 * shownId, which swaps the picture, the token and the name in the terms. The offer itself stays
 * the same, and so do its price and its button.
 */
import { useState } from 'react';
import { type IntlShape, useIntl } from 'react-intl';
import { ScrollView, StyleSheet, View } from 'react-native';
import { BackButton, Button, CoreText, defineMessages, spacing } from '#app/components';
import type { EmoteImageOptions } from '../images';
import type { EmoteOffer } from '../model';
import { IncludedEmoteGrid } from './emote-choices';
import { EmoteImage } from './emote-image';

/**
 * The keys follow, subscribe and zibs must match the kinds of an offer, because the button looks
 * up its label with messages[offer.kind]. In the plural message # stands for the count: 5 gives
 * "Includes 5 emotes".
 */
const messages = defineMessages({
  back: { id: 'EmoteUnlockView.back', defaultMessage: 'Back to emotes' },
  included: {
    id: 'EmoteUnlockView.included',
    defaultMessage: '{count, plural, one {Includes # emote} other {Includes # emotes}}',
  },
  followTerms: {
    id: 'EmoteUnlockView.followTerms',
    defaultMessage: 'Follow {name} to use this emote in their chat.',
  },
  follow: { id: 'EmoteUnlockView.follow', defaultMessage: 'Follow' },
  subscribeTerms: {
    id: 'EmoteUnlockView.subscribeTerms',
    defaultMessage: 'Subscribe to {name} at Tier {tier} to use this emote in every chat.',
  },
  subscribe: { id: 'EmoteUnlockView.subscribe', defaultMessage: 'Subscribe' },
  zibsTerms: {
    id: 'EmoteUnlockView.zibsTerms',
    defaultMessage: 'Cheer {threshold, number} Zibs for {name} to keep this emote. {zibsToGo, number} to go.',
  },
  zibs: { id: 'EmoteUnlockView.zibs', defaultMessage: 'Write a Cheer' },
});

/**
 * Each kind returns on its own and there is no default, so under strict null checks a new kind
 * fails to compile until it has terms here.
 */
function termsOf({ formatMessage }: IntlShape, offer: EmoteOffer, name: string): string {
  switch (offer.kind) {
    case 'follow':
      return formatMessage(messages.followTerms, { name });
    case 'subscribe':
      // The tier is divided by 1000 for display, so "3000" reads as Tier 3.
      return formatMessage(messages.subscribeTerms, { name, tier: Number(offer.tier) / 1000 });
    case 'zibs':
      return formatMessage(messages.zibsTerms, {
        name,
        threshold: offer.threshold,
        zibsToGo: offer.zibsToGo,
      });
  }
}

interface EmoteUnlockViewProps {
  /**
   * The emote to show first. It has to be one of offer.emotes, or the view renders nothing.
   */
  emoteId: string;
  offer: EmoteOffer;
  render: EmoteImageOptions;
  /** Takes the offer; absent where the viewer can't take it here. */
  onUnlock?(): void;
  /**
   * Called by the back button only; choosing another emote in the grid doesn't pass through it.
   */
  onBack(): void;
}

/** Says how a locked emote is unlocked, and what comes with it. Pressing an included emote enlarges that one. */
export function EmoteUnlockView({ emoteId, offer, render, onUnlock, onBack }: EmoteUnlockViewProps) {
  const intl = useIntl();
  // Takes emoteId only on the first render. To show another emote from outside, the parent has to
  // mount the view anew, for example with a different key.
  const [shownId, setShownId] = useState(emoteId);
  // Looked up on each render, so a new offer takes effect at once. If it no longer holds the
  // chosen emote, the view goes blank instead of showing one that isn't part of the offer.
  const shown = offer.emotes.find(({ id }) => id === shownId);
  if (!shown) return null;
  return (
    <ScrollView
      contentContainerStyle={styles.content}
      keyboardShouldPersistTaps="handled"
      testID="emote-unlock-view"
    >
      <View style={styles.header}>
        <BackButton
          size="small"
          iconSize={20}
          accessibilityLabel={intl.formatMessage(messages.back)}
          onPress={onBack}
          testID="emote-unlock-view-back"
        />
        <EmoteImage id={shown.id} render={{ ...render, scale: 3 }} size={56} />
        <View style={styles.fill}>
          <CoreText bold accessibilityRole="header">
            {shown.token}
          </CoreText>
          <CoreText type="caption" color="alt-2">
            {termsOf(intl, offer, shown.setName)}
          </CoreText>
        </View>
      </View>
      {onUnlock && (
        <Button fullWidth onPress={onUnlock} testID="emote-unlock-view-action">
          {intl.formatMessage(messages[offer.kind])}
        </Button>
      )}
      {offer.emotes.length > 1 && (
        <>
          <CoreText type="caption" color="alt-2" bold>
            {intl.formatMessage(messages.included, { count: offer.emotes.length })}
          </CoreText>
          <IncludedEmoteGrid
            emotes={offer.emotes}
            render={render}
            onSelectGridEmote={({ id }) => setShownId(id)}
          />
        </>
      )}
    </ScrollView>
  );
}

/**
 * The fill style gives the token and the terms the width left beside the back button and the
 * image, so long terms wrap within the header.
 */
const styles = StyleSheet.create({
  content: { gap: spacing.s0150, padding: spacing.s0150 },
  header: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0100 },
  fill: { flex: 1 },
});
