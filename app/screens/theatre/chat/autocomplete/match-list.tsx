import { useState } from 'react';
import { FormattedMessage } from 'react-intl';
import { ScrollView, StyleSheet, View } from 'react-native';
import {
  borderWidth,
  CoreInteractive,
  CoreText,
  createThemeStyles,
  defineMessages,
  radii,
  scrollIntoView,
  spacing,
  useTheme,
} from '#app/components';
import { type AutocompleteMatch, CommandGroup } from './types';

const ROW_HEIGHT = 44;
const PADDING = spacing.s0050;
const GAP = spacing.s0050;

export const autocompleteListHeightForRows = (rows: number): number =>
  rows * ROW_HEIGHT + 2 * (PADDING + borderWidth.default) + GAP;

const headings = defineMessages({
  [CommandGroup.ChannelManagement]: {
    id: 'ChatAutocomplete.channelManagement',
    defaultMessage: 'Manage the channel',
  },
  [CommandGroup.Vexora]: { id: 'ChatAutocomplete.vexora', defaultMessage: 'For everybody' },
});

export interface MatchGroup {
  group: CommandGroup | undefined;
  matches: AutocompleteMatch[];
}

/** Joins adjacent matches of the same group, and keeps their order. */
export function groupMatches(matches: readonly AutocompleteMatch[]): MatchGroup[] {
  const groups: MatchGroup[] = [];
  for (const match of matches) {
    const last = groups.at(-1);
    if (last && last.group === match.group) last.matches.push(match);
    else groups.push({ group: match.group, matches: [match] });
  }
  return groups;
}

const stylesOf = createThemeStyles(({ colors, shadows }) =>
  StyleSheet.create({
    list: {
      flexShrink: 1,
      marginHorizontal: spacing.s0100,
      marginBottom: GAP,
      padding: PADDING,
      borderWidth: borderWidth.default,
      borderColor: colors.borderBase,
      borderRadius: radii.large,
      backgroundColor: colors.backgroundFloat,
      boxShadow: shadows.elevation3,
    },
    fill: { maxHeight: '100%' },
    heading: { paddingHorizontal: spacing.s0100, paddingTop: spacing.s0100 },
    row: {
      minHeight: ROW_HEIGHT,
      justifyContent: 'center',
      paddingHorizontal: spacing.s0100,
      borderRadius: radii.medium,
    },
    pressed: { backgroundColor: colors.backgroundInteractableActive },
  }),
);

export interface AutocompleteMatchListProps {
  matches: readonly AutocompleteMatch[];
  /** The match to highlight and scroll into view. */
  activeMatch?: AutocompleteMatch | null;
  onMatchSelect(match: AutocompleteMatch): void;
  /** Limits the list to its parent's height. */
  fillParent?: boolean;
}

export function AutocompleteMatchList({
  matches,
  activeMatch,
  onMatchSelect,
  fillParent,
}: AutocompleteMatchListProps) {
  const styles = stylesOf(useTheme());
  // Scroll to the top when the word changes.
  const [first] = matches;
  if (!first) return null;
  const groups = groupMatches(matches);
  return (
    <ScrollView
      key={first.current}
      keyboardShouldPersistTaps="always"
      style={[styles.list, fillParent && styles.fill]}
      testID="autocomplete-match-list"
    >
      {groups.map(({ group, matches: own }) => (
        <View key={group ?? ''}>
          {group && groups.length > 1 && (
            <View style={styles.heading}>
              <CoreText type="caption" color="alt-2" bold>
                <FormattedMessage {...headings[group]} />
              </CoreText>
            </View>
          )}
          {own.map((match) => (
            <MatchRow
              key={match.replacement}
              match={match}
              isActive={match === activeMatch}
              onMatchSelect={onMatchSelect}
            />
          ))}
        </View>
      ))}
    </ScrollView>
  );
}

function MatchRow({
  match,
  isActive,
  onMatchSelect,
}: {
  match: AutocompleteMatch;
  isActive: boolean;
  onMatchSelect: AutocompleteMatchListProps['onMatchSelect'];
}) {
  const styles = stylesOf(useTheme());
  const [isPressed, setPressed] = useState(false);
  return (
    <View ref={isActive ? scrollIntoView : undefined}>
      <CoreInteractive
        onPress={() => onMatchSelect(match)}
        onPressIn={() => setPressed(true)}
        onPressOut={() => setPressed(false)}
        style={({ pressed }) => [styles.row, (pressed || isActive) && styles.pressed]}
        testID="autocomplete-match"
      >
        {match.renderElement({ emphasized: isPressed || isActive })}
      </CoreInteractive>
    </View>
  );
}
