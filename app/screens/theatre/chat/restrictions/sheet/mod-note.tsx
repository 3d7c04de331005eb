import { type IntlShape, useIntl } from 'react-intl';
import { Button, CoreText, defineMessages } from '#app/components';
import { buttonLabels } from './copy';
import { ReportButton, SheetColumn } from './parts';

const messages = defineMessages({
  named: { id: 'ChannelModNote.named', defaultMessage: "From {channel}''s Moderators" },
  unnamed: { id: 'ChannelModNote.unnamed', defaultMessage: 'From Channel Moderators' },
});

export const channelModNoteTitle = (intl: IntlShape, channel: string | null): string =>
  intl.formatMessage(channel ? messages.named : messages.unnamed, { channel });

interface ChannelModNoteProps {
  resolverMessage: string | null;
  onClose(): void;
  onReport?(): void;
  testID?: string;
}

/** What a moderator wrote when denying the viewer's unban request. */
export function ChannelModNote(props: ChannelModNoteProps) {
  const { resolverMessage, onClose, onReport, testID = 'channel-mod-note' } = props;
  return (
    <SheetColumn testID={testID}>
      <CoreText textAlign="center" testID={`${testID}-note`}>
        {resolverMessage ?? ''}
      </CoreText>
      {onReport && <ReportButton onPress={onReport} testID={`${testID}-report`} />}
      <Button fullWidth onPress={onClose} testID={`${testID}-close`}>
        {useIntl().formatMessage(buttonLabels.close)}
      </Button>
    </SheetColumn>
  );
}
