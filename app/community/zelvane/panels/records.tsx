import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, defineMessages, Marquee, Title, useCollapsableChurnyWrapper } from '#app/components';
import type { ZelvanePayload } from '../../kernel';
import { ZELVANE_SCROLL_DURATION_MS } from '../model';
import { ChannelAvatar } from '../pieces';
import { athReachedCelebrationAccessibleName, otherChannelAthReachedAccessibleName } from '../texts';

const messages = defineMessages({
  shared: { id: 'K3k8cC', defaultMessage: 'All-time Shared record shattered!' },
  own: { id: 'zLIgeY', defaultMessage: 'All-time record shattered!' },
  other: { id: 'GoXE/d', defaultMessage: "{channelName}'s new all-time Shared record!" },
});

const RecordLine = ({ label, testID, children }: { label: string; testID: string; children: ReactNode }) => (
  <View accessible role="group" aria-label={label} testID={testID}>
    <Marquee durationMs={ZELVANE_SCROLL_DURATION_MS} nativeCollapsable={useCollapsableChurnyWrapper()}>
      {children}
    </Marquee>
  </View>
);

export function ZelvaneAllTimeHighReachedPanel({ payload }: { payload: ZelvanePayload }) {
  const intl = useIntl();
  const shared = payload.isShared === true;
  return (
    <RecordLine label={athReachedCelebrationAccessibleName(intl, shared)} testID="highlight-zelvane-ath">
      <Title size="title" numberOfLines={1}>
        {intl.formatMessage(shared ? messages.shared : messages.own)}
      </Title>
    </RecordLine>
  );
}

export function ZelvaneOtherChannelAthReachedPanel({ payload }: { payload: ZelvanePayload }) {
  const intl = useIntl();
  const [channel] = payload.expanded?.otherChannelRecords ?? [];
  if (!channel) return null;
  const channelName = channel.displayName;
  return (
    <RecordLine
      label={otherChannelAthReachedAccessibleName(intl, channelName)}
      testID="highlight-zelvane-other-channel-ath"
    >
      <View style={styles.line}>
        <View aria-hidden>
          <ChannelAvatar channel={channel} size={28} testID="highlight-zelvane-other-channel-ath-avatar" />
        </View>
        <CoreText bold numberOfLines={1}>
          {intl.formatMessage(messages.other, { channelName })}
        </CoreText>
      </View>
    </RecordLine>
  );
}

const styles = StyleSheet.create({ line: { flexDirection: 'row', alignItems: 'center', gap: 8 } });
