import { useIntl } from 'react-intl';
import { Avatar, Button, CoreText, defineMessages, useSnackbar } from '#app/components';
import { useChannel } from '#app/theatre-session';
import { boldChunk } from '../../highlights/notice';
import { shoutoutMessages, useShoutoutFollow } from '../../highlights/shoutout/follow';
import {
  type EventSheetFragment,
  type EventSheetProps,
  SheetActions,
  SheetCountdownBar,
  SheetRow,
} from '../contract';

const messages = defineMessages({
  title: { id: 'ShoutoutSheet.title', defaultMessage: 'Join us in following {name}' },
  body: { id: 'ShoutoutSheet.body', defaultMessage: 'Follow <b>{name}</b> to see when they are live!' },
  logIn: { id: 'ShoutoutSheet.logIn', defaultMessage: 'Log in to follow {name}.' },
  followFailed: { id: 'ShoutoutSheet.followFailed', defaultMessage: "Couldn''t follow. Please try again." },
  countdown: { id: 'ShoutoutSheet.countdown', defaultMessage: 'Shoutout time remaining' },
});

function ShoutoutSheet({ event: { payload, countdown }, onClose }: EventSheetProps<'shoutout'>) {
  const { targetDisplayName: name } = payload;
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  const { viewer } = useChannel();
  const { isFollowing, toggle } = useShoutoutFollow(payload, messages.followFailed);

  async function press(): Promise<void> {
    if (!viewer.isLoggedIn) {
      addSnackbar({ type: 'info', message: formatMessage(messages.logIn, { name }), fullWidth: true });
    } else if ((await toggle()) === 'unknown') {
      const message = formatMessage(isFollowing ? shoutoutMessages.unfollowFailed : messages.followFailed);
      addSnackbar({ type: 'error', message, fullWidth: true });
    }
  }

  return (
    <>
      <SheetRow
        start={
          <Avatar size={40} alt="" userLogin={payload.targetLogin} src={payload.targetProfileImageURL} />
        }
      >
        <CoreText>{formatMessage(messages.body, { name, b: boldChunk })}</CoreText>
      </SheetRow>
      {viewer.id !== payload.targetUserID && (
        <SheetActions>
          <Button
            fullWidth
            variant={isFollowing ? 'secondary' : 'primary'}
            onPress={press}
            testID="events-bar-shoutout-sheet-follow"
          >
            {formatMessage(isFollowing ? shoutoutMessages.following : shoutoutMessages.follow)}
          </Button>
        </SheetActions>
      )}
      <SheetCountdownBar
        countdown={countdown}
        accessibilityLabel={formatMessage(messages.countdown)}
        onComplete={onClose}
      />
    </>
  );
}

export const shoutoutSheetFragment: EventSheetFragment<'shoutout'> = {
  content: ShoutoutSheet,
  title: ({ payload }, intl) => intl.formatMessage(messages.title, { name: payload.targetDisplayName }),
};
