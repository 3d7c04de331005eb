import { createRef, type Ref, useImperativeHandle } from 'react';
import { useIntl } from 'react-intl';
import {
  useWatchStreakShareComposer,
  type WatchStreakShareParams,
} from '#app/community/channel-points/streaks';
import { CoreText, defineMessages, IconWhatsHot, useSnackbar } from '#app/components';
import { type MessageTray, useChannel } from '#app/theatre-session';
import { ShareTray } from './share-tray';

const TEST_ID = 'watch-streak-share-tray';

const messages = defineMessages({
  title: {
    id: 'WatchStreakShare.title',
    defaultMessage: '{threshold, plural, =0 {Share your Watch Streak!} other {Share your #-stream streak!}}',
  },
  prompt: { id: 'WatchStreakShare.prompt', defaultMessage: 'Add a message if you like, then send.' },
  alreadyShared: { id: 'WatchStreakShare.alreadyShared', defaultMessage: 'You already shared this streak.' },
});

type Submit = (text: string) => Promise<boolean>;

function WatchStreakShareComposer({ params, ref }: { params: WatchStreakShareParams; ref: Ref<Submit> }) {
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  const { alreadyShared, submitShare } = useWatchStreakShareComposer({
    ...params,
    channelID: useChannel().id,
  });
  async function refuse(): Promise<boolean> {
    addSnackbar({ type: 'info', message: formatMessage(messages.alreadyShared) });
    return false;
  }
  useImperativeHandle(ref, () => (alreadyShared ? refuse : submitShare));
  return (
    <ShareTray
      title={formatMessage(messages.title, { threshold: params.threshold })}
      icon={<IconWhatsHot size={16} fillColor="fillWarn" />}
      testID={TEST_ID}
    >
      <CoreText type="caption" color="alt-2" testID={`${TEST_ID}-prompt`}>
        {formatMessage(alreadyShared ? messages.alreadyShared : messages.prompt)}
      </CoreText>
    </ShareTray>
  );
}

/** The share of a watch-streak milestone, for the chat handle's `openMessageTray`. */
export function createWatchStreakShare(params: WatchStreakShareParams): MessageTray {
  const submit = createRef<Submit>();
  return {
    // As with a resub, the message is optional.
    kind: 'resub',
    content: <WatchStreakShareComposer key={params.milestoneID} params={params} ref={submit} />,
    reportsFailure: true,
    onSend: async (text) => (await submit.current?.(text)) ?? false,
  };
}
