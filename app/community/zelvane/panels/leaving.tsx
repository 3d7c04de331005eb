import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, defineMessages, IconTrophy, useTheme } from '#app/components';
import type { ZelvaneChannel, ZelvanePayload } from '../../kernel';
import {
  liveStandings,
  rankSharedContributions,
  ZELVANE_SHARED_LEAVING_DWELL_MS,
  zelvaneTypeName,
} from '../model';
import { ChannelAvatar, ZelvaneBannerTitle } from '../pieces';
import { resolveZelvaneVariant } from '../variants';
import { Beats } from './beats';

const BEAT_MS = ZELVANE_SHARED_LEAVING_DWELL_MS / 2;
const MAX_PARTICIPANTS = 4;

const messages = defineMessages({
  left: { id: 'ZelvaneLeaving.left', defaultMessage: '{channelName} left the shared chat' },
  someoneLeft: { id: 'ZelvaneLeaving.someoneLeft', defaultMessage: 'A channel left the shared chat' },
  thanks: { id: 'ZelvaneLeaving.thanks', defaultMessage: 'Thanks, everyone!' },
  goesOn: { id: 'ZelvaneLeaving.goesOn', defaultMessage: 'The train rolls on here' },
  ends: { id: 'ZelvaneLeaving.ends', defaultMessage: 'The ride ends here at Level {level}' },
});

const PanelTitle = ({ title }: { title: string }) => (
  <View style={styles.row} testID="highlight-zelvane-title">
    <CoreText bold color="alt" numberOfLines={1}>
      {title}
    </CoreText>
  </View>
);

interface ParticipantAvatarProps {
  participant: Omit<ZelvaneChannel, 'id'>;
  showTrophy?: boolean;
  size?: number;
}

function ParticipantAvatar({ participant, showTrophy = false, size = 25 }: ParticipantAvatarProps) {
  const { colors } = useTheme();
  return (
    <View style={{ width: size, height: size }}>
      <ChannelAvatar channel={participant} size={size} testID="highlight-zelvane-leaving-avatar" />
      {showTrophy && (
        <View
          style={[styles.trophy, { borderRadius: size / 2, backgroundColor: colors.backgroundOverlay }]}
          testID="highlight-zelvane-leaving-trophy"
        >
          <IconTrophy size={16} fillColor="textOverlay" />
        </View>
      )}
    </View>
  );
}

/** Says who left, then thanks the leading channels and says what becomes of the train. */
export function ZelvaneLeavingPanel({ payload }: { payload: ZelvanePayload }) {
  const intl = useIntl();
  const { contributions } = liveStandings(payload);
  const channelName = contributions.find(({ id }) => id === payload.sharedLeavingUserID)?.displayName;
  const leaders = rankSharedContributions(contributions, null, 'active').slice(0, MAX_PARTICIPANTS);
  const goesOn = payload.sharedInitiatorChannelID === payload.channelID;
  const news = (
    <View style={styles.lines}>
      <ZelvaneBannerTitle
        title={zelvaneTypeName(intl, payload)}
        sharedStyling={resolveZelvaneVariant(payload).sharedStyling}
      />
      <CoreText type="caption" numberOfLines={2}>
        {intl.formatMessage(channelName ? messages.left : messages.someoneLeft, { channelName })}
      </CoreText>
    </View>
  );
  const farewell = (
    <View style={styles.row}>
      <View style={styles.lines}>
        <PanelTitle title={intl.formatMessage(messages.thanks)} />
        <CoreText type="caption" numberOfLines={2}>
          {intl.formatMessage(goesOn ? messages.goesOn : messages.ends, { level: payload.level })}
        </CoreText>
      </View>
      <View style={styles.avatars}>
        {leaders.map((channel, rank) => (
          <ParticipantAvatar key={channel.id} participant={channel} showTrophy={rank === 0} />
        ))}
      </View>
    </View>
  );
  return (
    <Beats
      testID="highlight-zelvane-leaving"
      beats={[
        [BEAT_MS, news],
        [BEAT_MS, farewell],
      ]}
    />
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  lines: { flexShrink: 1, gap: 2 },
  avatars: { flexDirection: 'row', gap: 2 },
  trophy: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
