import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, defineMessages } from '#app/components';
import type { ZelvaneRecord } from '../../kernel';
import { ChannelAvatars } from '../pieces';
import { Shelf, useZelvaneCardStyle } from './frames';

const messages = defineMessages({
  title: { id: 'ZelvaneSharedRecords.title', defaultMessage: 'All-time Shared records' },
  level: { id: 'ZelvaneSharedRecords.level', defaultMessage: 'Level {level}' },
});

export function ZelvaneSharedAllTimeHighCard({ records }: { records: readonly ZelvaneRecord[] }) {
  const intl = useIntl();
  const card = useZelvaneCardStyle();
  if (records.length === 0) return null;
  return (
    <Shelf title={intl.formatMessage(messages.title)} testID="highlight-zelvane-shared-records">
      <View style={card}>
        {records.map(({ channels, level }) => (
          <View key={channels.map(({ id }) => id).join()} style={styles.row} accessible>
            <ChannelAvatars channels={channels} />
            <View style={styles.names}>
              <CoreText type="caption" numberOfLines={2}>
                {intl.formatList(channels.map(({ displayName }) => displayName))}
              </CoreText>
            </View>
            <CoreText bold>{intl.formatMessage(messages.level, { level })}</CoreText>
          </View>
        ))}
      </View>
    </Shelf>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  names: { flex: 1 },
});
