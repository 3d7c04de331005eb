import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  BottomSheet,
  type BottomSheetProps,
  CoreText,
  defineMessages,
  SIDE_IN_LANDSCAPE,
  spacing,
} from '#app/components';
import type { EmoteImageOptions } from '#app/emotes';
import type { ClaimedEmoteSummary } from '#app/theatre-session';
import { ClaimedEmotesDuplicatesCard } from './duplicates-card';
import { ClaimedEmotesSummaryFooter, type SummaryActions } from './summary-footer';
import { CollectibleEmoteTile, TILE_GAP } from './tile';

const TEST_ID = 'claimed-emotes';
const TILE_SIZE = 72;

const messages = defineMessages({
  title: {
    id: 'ClaimedEmotesSheet.title',
    defaultMessage:
      '{count, plural, =0 {No new emotes} one {You got a new emote!} other {You got # new emotes!}}',
  },
});

const styles = StyleSheet.create({
  body: { gap: spacing.s0200, paddingTop: spacing.s0100 },
  emotes: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: TILE_GAP },
  emote: { width: 100, alignItems: 'center', gap: spacing.s0050 },
});

interface ClaimedEmotesSheetProps
  extends Pick<BottomSheetProps, 'visible' | 'onClose' | 'onClosed'>,
    SummaryActions {
  summary: ClaimedEmoteSummary;
  render: EmoteImageOptions;
}

/** What an opening of chests gave: the new emotes, rarest first, and the duplicates. */
export function ClaimedEmotesSheet(props: ClaimedEmotesSheetProps) {
  const { visible, onClose, onClosed, summary, render, ...actions } = props;
  const { formatMessage } = useIntl();
  const { claimed } = summary;
  return (
    <BottomSheet
      {...SIDE_IN_LANDSCAPE}
      visible={visible}
      onClose={onClose}
      onClosed={onClosed}
      title={formatMessage(messages.title, { count: claimed.length })}
      titleAlignment="center"
      headerActionsEnd={<BottomSheet.HeaderCloseAction onPress={onClose} testID={`${TEST_ID}-close`} />}
      testID={TEST_ID}
    >
      <View style={styles.body}>
        {claimed.length > 0 && (
          <View style={styles.emotes}>
            {claimed.map(({ emoteID, token, tier }) => (
              <View key={emoteID} style={styles.emote}>
                <CollectibleEmoteTile
                  emoteId={emoteID}
                  token={token}
                  tier={tier ?? 'UNKNOWN'}
                  state="owned"
                  render={render}
                  size={TILE_SIZE}
                />
                <View aria-hidden>
                  <CoreText type="caption" numberOfLines={1} adjustsFontSizeToFit>
                    {token}
                  </CoreText>
                </View>
              </View>
            ))}
          </View>
        )}
        <ClaimedEmotesDuplicatesCard summary={summary} testID={TEST_ID} />
        <ClaimedEmotesSummaryFooter {...actions} testID={TEST_ID} />
      </View>
    </BottomSheet>
  );
}
