import { useIntl } from 'react-intl';
import { defineMessages, useLivePicture } from '#app/components';
import { buildChannelLink, LinkShareSheet } from '#app/components/share';
import { useChannel, useChannelRecord, useTheatreSelector } from '#app/theatre-session';

const messages = defineMessages({ title: { id: 'TheatreShare.title', defaultMessage: 'Share {channel}' } });

export function TheatreShareSheet() {
  const { formatMessage } = useIntl();
  const { login, displayName } = useChannel();
  const stream = useChannelRecord()?.stream;
  const isOpen = useTheatreSelector((state) => state.shareOpen);
  const setOpen = useTheatreSelector((state) => state.setShareOpen);
  return (
    <LinkShareSheet
      show={isOpen}
      onClose={() => setOpen(false)}
      title={formatMessage(messages.title, { channel: displayName })}
      url={buildChannelLink(login)}
      thumbnailURL={useLivePicture(stream?.previewImageURL)}
      testID="theatre-share"
    />
  );
}
