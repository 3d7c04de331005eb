import { useIntl } from 'react-intl';
import {
  defineMessages,
  IconNotificationInfoHollow,
  IconReport,
  Title,
  useOpenSheet,
  useSnackbar,
} from '#app/components';
import { endpoints, links, noop } from '#app/platform';
import { ReportWizard } from '#app/portal/report';
import { useChannel } from '#app/theatre-session';
import { type ChannelPollPayload, useLivePoll } from '../../highlights/poll/model';
import { PollBallot, usePollVote } from '../../highlights/poll/vote';
import {
  type EventSheetFragment,
  type EventSheetProps,
  SheetCountdownBar,
  type SheetOptionsProps,
} from '../contract';

const HELP_PATH = '/s/article/how-to-use-polls';

const messages = defineMessages({
  logIn: { id: 'PollSheet.logIn', defaultMessage: 'Log in to vote' },
  report: { id: 'PollSheet.report', defaultMessage: 'Report' },
  learnMore: { id: 'PollSheet.learnMore', defaultMessage: 'Learn More about Polls' },
  countdown: { id: 'PollSheet.countdown', defaultMessage: 'Poll time remaining' },
});

function Ballot({ poll }: { poll: ChannelPollPayload }) {
  const intl = useIntl();
  const { addSnackbar } = useSnackbar();
  const vote = usePollVote(poll, {
    onSignedOut: () =>
      addSnackbar({ type: 'info', message: intl.formatMessage(messages.logIn), fullWidth: true }),
    onNothingSelected: noop,
  });
  return <PollBallot payload={poll} vote={vote} surface="sheet" />;
}

function PollSheet({ event }: EventSheetProps<'poll'>) {
  const { formatMessage } = useIntl();
  const poll = useLivePoll(event.payload.pollID);
  return (
    <>
      <Title size="title">{event.payload.title}</Title>
      {poll && <Ballot poll={poll} />}
      <SheetCountdownBar
        key={event.stage}
        countdown={event.countdown}
        accessibilityLabel={formatMessage(messages.countdown)}
      />
    </>
  );
}

function PollSheetOptions({ event, closeThen, children }: SheetOptionsProps<'poll'>) {
  const { formatMessage } = useIntl();
  const { viewer, requireLogin } = useChannel();
  const openSheet = useOpenSheet();
  const { channelId } = event;
  const { pollID } = event.payload;
  const openReport = () =>
    openSheet(ReportWizard, pollID, {
      targetUserID: channelId,
      channelID: channelId,
      channelDisplayName: '',
      contentType: 'POLL_REPORT',
      contentID: pollID,
    });
  const report = {
    label: formatMessage(messages.report),
    icon: IconReport,
    onPress: () => closeThen(viewer.isLoggedIn ? openReport : requireLogin),
    testID: 'events-bar-poll-report',
  };
  return children([
    ...(viewer.id === channelId ? [] : [report]),
    {
      label: formatMessage(messages.learnMore),
      icon: IconNotificationInfoHollow,
      onPress: () => links().openURL(`${endpoints().help}${HELP_PATH}`).catch(noop),
      testID: 'events-bar-poll-learn-more',
    },
  ]);
}

export const pollSheetFragment: EventSheetFragment<'poll'> = {
  content: PollSheet,
  options: PollSheetOptions,
};
