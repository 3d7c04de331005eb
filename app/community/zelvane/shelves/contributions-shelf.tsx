import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, defineMessages, formatSharePercent } from '#app/components';
import type { ZelvaneConductor, ZelvanePayload } from '../../kernel';
import { liveStandings, rankSharedContributions } from '../model';
import { ChannelAvatar, Picture } from '../pieces';
import { subsText, zibsText } from '../texts';
import { Carousel, Shelf, useZelvaneCardStyle, ZelvaneExpandedCarouselItem } from './frames';

const CHANNEL_TILE_WIDTH = 176;

const messages = defineMessages({
  conductors: { id: 'ZelvaneContributions.conductors', defaultMessage: 'Conductors' },
  channels: { id: 'ZelvaneContributions.channels', defaultMessage: 'Contributions by channel' },
});

function Conductor({ conductor, badge }: { conductor: ZelvaneConductor; badge: string | undefined }) {
  const intl = useIntl();
  const { source, displayName, amount } = conductor;
  return (
    <View style={styles.row} accessible>
      {badge ? <Picture uri={badge} size={22} /> : null}
      <View style={styles.text}>
        <CoreText type="caption" bold numberOfLines={1}>
          {displayName}
        </CoreText>
        {amount > 0 && (
          <CoreText type="caption" color="alt-2">
            {source === 'SUBS' ? subsText(intl, amount) : zibsText(intl, amount)}
          </CoreText>
        )}
      </View>
    </View>
  );
}

/** The train's conductors and, for a shared train, each channel's share and conductors. */
export function ZelvaneContributionsShelf({ payload }: { payload: ZelvanePayload }) {
  const intl = useIntl();
  const card = useZelvaneCardStyle();
  if (!payload.expanded) return null;
  const { conductors, conductorBadges, sharedChannels } = payload.expanded;
  const { contributions, total } = liveStandings(payload);
  const channels = total > 0 ? rankSharedContributions(contributions, null, 'active') : [];
  const line = (conductor: ZelvaneConductor) => (
    <Conductor key={conductor.source} conductor={conductor} badge={conductorBadges?.[conductor.source]} />
  );
  return (
    <>
      {conductors.length > 0 && (
        <Shelf title={intl.formatMessage(messages.conductors)} testID="highlight-zelvane-conductors">
          <View style={styles.row}>
            {conductors.map((conductor) => (
              <View key={conductor.source} style={[card, styles.half]}>
                {line(conductor)}
              </View>
            ))}
          </View>
        </Shelf>
      )}
      {channels.length > 0 && (
        <Shelf title={intl.formatMessage(messages.channels)} testID="highlight-zelvane-channels">
          <Carousel>
            {channels.map((channel) => (
              <ZelvaneExpandedCarouselItem key={channel.id} minWidth={CHANNEL_TILE_WIDTH} gap={6}>
                <View style={styles.row} accessible>
                  <View aria-hidden>
                    <ChannelAvatar channel={channel} size={22} />
                  </View>
                  <View style={styles.text}>
                    <CoreText bold numberOfLines={1}>
                      {channel.displayName}
                    </CoreText>
                  </View>
                  <CoreText>{formatSharePercent(intl, (100 * channel.total) / total)}</CoreText>
                </View>
                {sharedChannels.find(({ id }) => id === channel.id)?.conductors.map(line)}
              </ZelvaneExpandedCarouselItem>
            ))}
          </Carousel>
        </Shelf>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  // Keeps a name in a right-to-left script next to its picture.
  text: { flex: 1, alignItems: 'flex-start' },
  half: { flex: 1, alignSelf: 'stretch', justifyContent: 'center' },
});
