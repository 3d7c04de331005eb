import { type MessageDescriptor, useIntl } from 'react-intl';
import { Button, CoreText, defineMessages } from '#app/components';
import { useChannel } from '#app/theatre-session';
import { boldChunk } from '../../highlights/notice';
import { raidMessages, useRaidCreatorActions, useRaidParticipation } from '../../highlights/raid/actions';
import { type EventSheetFragment, type EventSheetProps, SheetActions, SheetCountdownBar } from '../contract';

type RaidSheetProps = EventSheetProps<'raid'>;

const messages = defineMessages({
  countdown: { id: 'RaidSheet.countdown', defaultMessage: 'Raid time remaining' },
});

function RaidText({
  event: { payload },
  message,
}: Pick<RaidSheetProps, 'event'> & { message: MessageDescriptor }) {
  const values = { name: payload.targetDisplayName, count: payload.viewerCount, b: boldChunk };
  return <CoreText testID="events-bar-raid-sheet-body">{useIntl().formatMessage(message, values)}</CoreText>;
}

function RaidViewerSheet({ event }: RaidSheetProps) {
  const { formatMessage } = useIntl();
  const { isJoined, toggle } = useRaidParticipation(event.payload);
  return (
    <>
      <RaidText event={event} message={raidMessages.raiding} />
      <SheetActions>
        <Button
          fullWidth
          variant={isJoined ? 'secondary' : 'primary'}
          accessibilityLabel={formatMessage(isJoined ? raidMessages.leaveLabel : raidMessages.joinLabel)}
          onPress={toggle}
          testID="events-bar-raid-sheet-join"
        >
          {formatMessage(isJoined ? raidMessages.leave : raidMessages.join)}
        </Button>
      </SheetActions>
    </>
  );
}

function RaidCreatorSheet({ event, onClose }: RaidSheetProps) {
  const { formatMessage } = useIntl();
  const { waitingSeconds, isBusy, go, cancel } = useRaidCreatorActions(event.payload, event.receivedAtMs);
  const isWaiting = waitingSeconds > 0;
  return (
    <>
      <RaidText event={event} message={isWaiting ? raidMessages.waiting : raidMessages.ready} />
      <SheetActions>
        <Button
          fullWidth
          variant="secondary"
          disabled={isBusy}
          onPress={async () => (await cancel()) && onClose()}
          testID="events-bar-raid-sheet-cancel"
        >
          {formatMessage(raidMessages.cancel)}
        </Button>
        <Button
          fullWidth
          disabled={isWaiting || isBusy}
          onPress={async () => (await go()) && onClose()}
          testID="events-bar-raid-sheet-go"
        >
          {formatMessage(raidMessages.go)}
        </Button>
      </SheetActions>
    </>
  );
}

function RaidSheet(sheet: RaidSheetProps) {
  const { event, privilege, onClose } = sheet;
  const { formatMessage } = useIntl();
  const { viewer } = useChannel();
  const isCreator = privilege === 'broadcaster' || viewer.id === event.payload.creatorID;
  return (
    <>
      {isCreator ? <RaidCreatorSheet {...sheet} /> : <RaidViewerSheet {...sheet} />}
      <SheetCountdownBar
        countdown={event.countdown}
        accessibilityLabel={formatMessage(messages.countdown)}
        onComplete={onClose}
      />
    </>
  );
}

export const raidSheetFragment: EventSheetFragment<'raid'> = { content: RaidSheet };
