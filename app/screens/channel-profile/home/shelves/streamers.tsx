/*
 * Draws a channel's streamers as a row of avatars with names. The list, its kind and the team's
 * name come from the home data, so nothing is fetched here. Whether a user has a stream decides
 * both the live pill and where a tap leads, which keeps the two in agreement.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Avatar, CoreInteractive, CoreText, defineMessages, Pill, spacing } from '#app/components';
import { hostNavigation } from '#app/host';
import { useAppNavigation } from '#app/navigation';
import { openTheatre } from '#app/theatre-session/entry';
import type { ChannelProfileHomeData, ChannelProfileHomeUser } from '../data';
import { useChannelProfileHomeTracking } from '../visibility';
import { RowShelf, type ShelfProps } from './shelf';

const AVATAR_SIZE = 64;

const messages = defineMessages({
  suggested: { id: 'ProfileHome.suggestedStreamers', defaultMessage: 'Suggested streamers' },
  // On air now.
  live: { id: 'ProfileHome.streamerLive', defaultMessage: 'Live' },
});

/** The channel's team, or the streamers that it suggests. A live one opens in the theatre, any other as a profile. */
export function StreamerShelf({ data, registerShelf }: ShelfProps & { data: ChannelProfileHomeData }) {
  const { streamers, streamerShelfKind, primaryTeamName } = data;
  const { formatMessage } = useIntl();
  const navigation = useAppNavigation();
  const { trackClick } = useChannelProfileHomeTracking();
  if (streamers.length === 0) return null;

  function open({ id, login, stream }: ChannelProfileHomeUser): void {
    trackClick('streamer_cell');
    // Both destinations are addressed by login, so a user without one cannot be opened. The tap
    // has been tracked by then.
    if (!login) return;
    // The stream is spread first, so the channelId and medium set here win over fields of the same
    // name in it.
    if (stream) openTheatre(navigation, login, { ...stream, channelId: id, medium: 'profile_home' });
    else hostNavigation.openChannelProfile(login);
  }

  // The team's name needs both conditions. TEAM with an empty name gives the suggested heading,
  // and so does a name under another kind.
  const title = (streamerShelfKind === 'TEAM' && primaryTeamName) || formatMessage(messages.suggested);
  return (
    <RowShelf itemName="streamer_shelf" registerShelf={registerShelf} title={title}>
      {streamers.map(({ user }) => (
        <CoreInteractive
          key={user.id}
          onPress={() => open(user)}
          style={styles.card}
          testID={`channel-profile-home-streamer-${user.login}`}
        >
          <Avatar src={user.profileImageURL} userLogin={user.login} alt="" size={AVATAR_SIZE} />
          <CoreText type="caption" bold numberOfLines={1}>
            {user.displayName}
          </CoreText>
          {user.stream && (
            <View>
              <Pill type="live" label={formatMessage(messages.live)} />
            </View>
          )}
        </CoreInteractive>
      ))}
    </RowShelf>
  );
}

/**
 * A width of 80 around an avatar of 64 leaves 8 on either side. Names are cut to one line, so they
 * cannot widen the card.
 */
const styles = StyleSheet.create({ card: { width: 80, alignItems: 'center', gap: spacing.s0050 } });
