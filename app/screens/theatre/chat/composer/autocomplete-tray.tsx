import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { defineMessages } from '#app/components';
import { accessibility, useScreenReaderEnabled } from '#app/platform';
import {
  type AutocompleteMatch,
  AutocompleteMatchList,
  autocompleteListHeightForRows,
} from '../autocomplete';

const MAX_ROWS = 4;

const messages = defineMessages({
  found: {
    id: 'F2RPDn',
    defaultMessage: '{numMatches, plural, one {# match found.} other {# matches found.}}',
  },
});

/** The height that the composer keeps for the tray. */
export const autocompleteTrayRoom = (matches: readonly AutocompleteMatch[] | null): number =>
  matches ? autocompleteListHeightForRows(Math.min(Math.max(matches.length, 1), MAX_ROWS)) : 0;

const styles = StyleSheet.create({ overlay: { ...StyleSheet.absoluteFill, justifyContent: 'flex-end' } });

/** Shows completions for the word at the caret. Fills its parent from the bottom. */
export function ChatAutocompleteTray({
  matches,
  activeMatch,
  onMatchSelect,
}: {
  matches: readonly AutocompleteMatch[] | null;
  activeMatch: AutocompleteMatch | null;
  onMatchSelect(match: AutocompleteMatch): void;
}) {
  const { formatMessage } = useIntl();
  const isScreenReaderOn = useScreenReaderEnabled();
  const announcement = matches && formatMessage(messages.found, { numMatches: matches.length });
  useEffect(() => {
    if (announcement && isScreenReaderOn) accessibility().announce(announcement);
  }, [announcement, isScreenReaderOn]);
  if (!matches) return null;
  return (
    <View style={styles.overlay} pointerEvents="box-none" testID="autocomplete-match-list-overlay">
      <AutocompleteMatchList
        matches={matches}
        activeMatch={activeMatch}
        onMatchSelect={onMatchSelect}
        fillParent
      />
    </View>
  );
}
