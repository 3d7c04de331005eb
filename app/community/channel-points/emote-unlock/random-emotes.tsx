import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacing } from '#app/components';
import { EmoteUnlockEmptyState, type EmptyStateActions } from './empty-states';
import { HERO_EMOTE_SIZE, HeroEmote } from './hero-emote';
import { buildChosenEmoteOptions, type EmoteUnlockOption, emptyStateOf } from './options';
import { useEmoteUnlockQuery } from './query';

/** As many as fit a phone in three rows. */
const MAX_SHOWN = 12;

const GAP = spacing.s0150;
const widthOf = (columns: number) => columns * (HERO_EMOTE_SIZE + GAP) - GAP;

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: GAP },
});

/** The emotes of which a random unlock draws one. */
export const RandomEmotes = ({ emotes }: { emotes: readonly EmoteUnlockOption[] }) => (
  <View style={[styles.grid, { maxWidth: widthOf(emotes.length > 6 ? 4 : 3) }]} testID="emote-unlock-random">
    {emotes.slice(0, MAX_SHOWN).map(({ id, emoteID, token }) => (
      <HeroEmote key={id} emoteID={emoteID} alt={token} testID={`emote-unlock-random-${id}`} />
    ))}
  </View>
);

interface RandomUnlock {
  /** Replaces the reward if there is nothing to draw. */
  emptyState: ReactNode;
  /** What can be drawn: empty while it loads, undefined if it didn't load or the reward isn't a random unlock. */
  emotes: readonly EmoteUnlockOption[] | undefined;
}

/** What a random unlock offers. Refetches each time it is enabled. */
export function useRandomUnlock({
  isEnabled,
  ...actions
}: EmptyStateActions & { isEnabled: boolean }): RandomUnlock {
  const { data, loading } = useEmoteUnlockQuery(!isEnabled);
  if (!isEnabled) return { emptyState: null, emotes: undefined };
  if (loading || !data) return { emptyState: null, emotes: loading ? [] : undefined };
  const state = emptyStateOf(data, false);
  return {
    emptyState: state && <EmoteUnlockEmptyState state={state} isModified={false} {...actions} />,
    emotes: buildChosenEmoteOptions(data),
  };
}
