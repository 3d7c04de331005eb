import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, defineMessages, Title } from '#app/components';
import type { ZelvanePayload } from '../../kernel';
import { ChannelAvatars } from '../pieces';
import { mergingAccessibleName } from '../texts';

const messages = defineMessages({
  title: { id: '+0uS1L', defaultMessage: 'Shared Zelvane started!' },
  caption: { id: '+htwWh', defaultMessage: 'Skipping ahead to a new collab train level…' },
});

export function ZelvaneMergingPanel({ payload }: { payload: ZelvanePayload }) {
  const intl = useIntl();
  const channels = payload.mergeJoiningChannels ?? [];
  return (
    <View accessible role="group" aria-label={mergingAccessibleName(intl)} testID="highlight-zelvane-merging">
      <Title size="title" numberOfLines={1}>
        {intl.formatMessage(messages.title)}
      </Title>
      <View style={styles.line}>
        {channels.length > 0 && (
          <ChannelAvatars channels={channels} avatarTestID="highlight-zelvane-merging-avatar" />
        )}
        <View style={styles.caption}>
          <CoreText type="caption" color="alt" numberOfLines={2}>
            {intl.formatMessage(messages.caption)}
          </CoreText>
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 2 },
  caption: { flexShrink: 1 },
});
