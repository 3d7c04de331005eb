import { useIntl } from 'react-intl';
import { defineMessages, IconNotificationInfo } from '#app/components';
import { useMaybeTheatreSelector } from '#app/theatre-session';
import { type ChatAheadSituation, resolveChatAheadPlacement } from '../input';
import { ChatNoticeRow } from '../room';

const messages = defineMessages({
  ahead: { id: 'ChatAhead.notice', defaultMessage: 'Chat is live, ahead of your video' },
});

/** Tells a viewer who has rewound the video that chat hasn't: in a banner, or as the field's placeholder. */
export function useChatAhead({
  bannerFill,
  ...situation
}: Omit<ChatAheadSituation, 'behindLive'> & { bannerFill?: string }) {
  const notice = useIntl().formatMessage(messages.ahead);
  const behindLive = useMaybeTheatreSelector((state) => state.dvrContent !== null, false);
  const placement = resolveChatAheadPlacement({ ...situation, behindLive });
  return {
    placeholder: placement === 'field' ? notice : null,
    banner: placement === 'row' && (
      <ChatNoticeRow
        icon={<IconNotificationInfo size={16} fillColor="textAlt2" />}
        label={notice}
        backgroundColor={bannerFill}
        testID="chat-ahead"
      />
    ),
  };
}
