/*
 * Shows that a raid has arrived or has been cancelled. Both lines are built on SystemLine with the
 * channel's accent colour, which the renderers take from the host. The icon comes from
 * useNoticeSource, so it marks the source channel when a shared chat relayed the notice.
 */
import { useIntl } from 'react-intl';
import { CoreText, defineMessages, IconRaid, IconUnraid } from '#app/components';
import type { LineOf, LineRenderers } from '../line-renderers';
import { Sentence, strong } from '../parts/sentence';
import { NoticeBodyText } from '../shells/notice-body-text';
import { SystemLine } from '../shells/system-line';
import { useNoticeSource } from './notice-source';

/**
 * The viewer count is formatted for the locale, so 1234 reads 1,234 in English.
 */
const messages = defineMessages({
  raid: {
    id: 'RaidLine.raid',
    defaultMessage:
      '<strong>{displayName}</strong> is raiding with a party of <strong>{viewerCount, number}</strong>.',
  },
  cancelled: { id: 'RaidLine.cancelled', defaultMessage: 'The raid has been cancelled.' },
});

export interface RaidLineProps {
  event: LineOf<'raid'>;
  channelPrimaryColorHex?: string | null;
}

export function RaidLine({ event, channelPrimaryColorHex }: RaidLineProps) {
  const { raiderDisplayName: displayName, viewerCount } = event;
  // The icon is undefined for a raid in this channel's own chat, as the hook builds one only when
  // there is data about a source channel.
  const { icon } = useNoticeSource(event.sourceRoomID, <IconRaid size={16} fillColor="textAlt2" />);
  return (
    <SystemLine accentColor={channelPrimaryColorHex} icon={icon} testID="chat-raid-line">
      <NoticeBodyText>
        <Sentence>{useIntl().formatMessage(messages.raid, { displayName, viewerCount, strong })}</Sentence>
      </NoticeBodyText>
    </SystemLine>
  );
}

/**
 * The event is optional so that the line can also be shown without one; it then has no source
 * room.
 */
export interface RaidCanceledLineProps {
  event?: LineOf<'unraid'>;
  channelPrimaryColorHex?: string | null;
}

export function RaidCanceledLine({ event, channelPrimaryColorHex }: RaidCanceledLineProps) {
  const intl = useIntl();
  // The optional chaining is needed because the hook must be called even when there is no event.
  const { icon } = useNoticeSource(event?.sourceRoomID, <IconUnraid size={16} fillColor="textAlt2" />);
  return (
    <SystemLine accentColor={channelPrimaryColorHex} icon={icon} testID="chat-unraid-line">
      <CoreText color="alt-2">{intl.formatMessage(messages.cancelled)}</CoreText>
    </SystemLine>
  );
}

export const raidLines = {
  raid: (event, { host }) => <RaidLine event={event} channelPrimaryColorHex={host.channelPrimaryColorHex} />,
  unraid: (event, { host }) => (
    <RaidCanceledLine event={event} channelPrimaryColorHex={host.channelPrimaryColorHex} />
  ),
} satisfies LineRenderers;
