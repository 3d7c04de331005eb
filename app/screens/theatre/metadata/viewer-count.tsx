/*
 * Draws the live figure in one accessible row beside a status indicator. A pushed count from the
 * theatre session wins, and `atFirst` fills in until one exists. The eye gets the compact number,
 * while a screen reader gets the whole sentence with the exact count.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { ChannelStatusIndicator, CoreText, defineMessages, formatCompactNumber } from '#app/components';
import { useMaybeTheatreSelector } from '#app/theatre-session';

const messages = defineMessages({
  viewers: {
    id: 'ChannelMetadata.viewers',
    defaultMessage: '{viewers, plural, one {Live, # viewer} other {Live, # viewers}}',
  },
});

/** The live viewer count. Subscribes by itself, so that its parents don't re-render. */
export function ViewerCount({ atFirst }: { atFirst: number | null | undefined }) {
  const intl = useIntl();
  const viewers = useMaybeTheatreSelector(({ viewCount }) => viewCount.viewers, null) ?? atFirst;
  // Loose equality catches both null and undefined, yet lets 0 through: a stream without viewers
  // still shows its row.
  if (viewers == null) return null;
  return (
    <View
      style={styles.row}
      accessible
      accessibilityLabel={intl.formatMessage(messages.viewers, { viewers })}
    >
      <ChannelStatusIndicator />
      <CoreText type="caption" bold tabularNums>
        {formatCompactNumber(intl, viewers)}
      </CoreText>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
