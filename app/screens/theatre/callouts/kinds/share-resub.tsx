import type { ApolloClient } from '@apollo/client';
import { useApolloClient, useQuery } from '@apollo/client/react';
import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import {
  buildShareResubCallout,
  ChatPrivateCallout,
  mockResubEnabled,
  PrivateCalloutClickType,
  pushCallout,
} from '#app/callouts';
import { defineMessages, IconStar } from '#app/components';
import { graphql, queryAnew } from '#app/graphql';
import { findChange, type ViewerId } from '#app/platform';
import { getStorageValue, setStorageValue, useStorage } from '#app/storage';
import { useChannel, useSubscriptionFact } from '#app/theatre-session';
import { createResubShare } from '../../chat/trays/shares';
import { useCalloutChatBridge } from '../bridge';
import { type CalloutBodyProps, sharedMessages } from './kind';
import {
  pruneMonthOldResubStates,
  resubNotificationStates,
  shouldPushResub,
  withResubLapsed,
} from './resub-states';

const SHARE_RESUB_TIMEOUT_SECONDS = 45;
const TEST_ID = 'share-resub-callout';

/**
 * The notifications whose share has been opened, but neither sent nor dismissed. It closes when the viewer leaves the channel, also
 * with a raid. On their return it is offered again at once, and not only on the next evening.
 */
const unfinishedShares = new Set<string>();

const messages = defineMessages({
  title: {
    id: 'ShareResub.title',
    defaultMessage:
      "{months, plural, one {It's your # month sub anniversary!} other {It's your # months sub anniversary!}}",
  },
});

const CHAT_SHARE_RESUB_QUERY = graphql(`
  query Chat_ShareResub_ChannelData($channelLogin: String!) {
    user(login: $channelLogin) {
      id
      self {
        resubNotification {
          id
          cumulativeTenureMonths
          streakTenureMonths
          token
          gifter {
            id
            displayName
          }
        }
      }
    }
  }
`);

const USE_CHAT_NOTIFICATION_TOKEN_MUTATION = graphql(`
  mutation Chat_ShareResub_UseResubToken($input: UseChatNotificationTokenInput!) {
    useChatNotificationToken(input: $input) {
      isSuccess
    }
  }
`);

interface ShareResubServiceOptions {
  currentUserID: ViewerId;
  channelLogin: string;
  isLive: boolean;
}

/** Offers to share a renewed subscription while the channel is live. */
export function useShareResubService({
  currentUserID,
  channelLogin,
  isLive,
}: ShareResubServiceOptions): void {
  const skip = !currentUserID || !isLive || !channelLogin;
  const query = useQuery(CHAT_SHARE_RESUB_QUERY, {
    variables: { channelLogin },
    fetchPolicy: 'cache-and-network',
    skip,
  });
  useSubscriptionFact(!skip && currentUserID, query, { canWait: true });

  const { isHydrated } = useStorage(resubNotificationStates);
  useEffect(() => {
    if (!isHydrated) return;
    const states = getStorageValue(resubNotificationStates);
    const pruned = pruneMonthOldResubStates(states);
    if (pruned !== states) setStorageValue(resubNotificationStates, pruned);
  }, [isHydrated]);

  const notification = skip ? null : query.data?.user?.self?.resubNotification;
  useEffect(() => {
    if (!notification || !isHydrated) return;
    const { id, cumulativeTenureMonths, streakTenureMonths, token, gifter } = notification;
    const states = getStorageValue(resubNotificationStates);
    if (!unfinishedShares.has(id) && !shouldPushResub(states[id])) return;
    if (!states[id]) setStorageValue(resubNotificationStates, withResubLapsed(states, id));
    const gift = { isGiftSubscription: Boolean(gifter), gifterDisplayName: gifter?.displayName ?? undefined };
    pushCallout({
      key: id,
      event: { type: 'share-resub', id, cumulativeTenureMonths, streakTenureMonths, token, ...gift },
    });
  }, [notification, isHydrated]);

  const mockedChannel = useStorage(mockResubEnabled).value && !skip ? channelLogin : null;
  useEffect(() => {
    if (mockedChannel) pushCallout(buildShareResubCallout());
  }, [mockedChannel]);
}

interface ResubShare {
  channelLogin: string;
  tokenID: string;
  /** Whether a request had no response, so that it may have posted the share. */
  isUnconfirmed: boolean;
}

/** Spends the notification's token with the text. */
async function shareResub(
  client: ApolloClient,
  share: ResubShare,
  includeStreak: boolean,
  text: string,
): Promise<boolean | 'already-shared'> {
  const { channelLogin, tokenID } = share;
  const message = text.trim();
  const variables = { input: { channelLogin, tokenID, includeStreak, ...(message && { message }) } };
  const isTaken = await client.mutate({ mutation: USE_CHAT_NOTIFICATION_TOKEN_MUTATION, variables }).then(
    ({ data }) => data?.useChatNotificationToken?.isSuccess,
    () => undefined,
  );
  if (!isTaken) {
    share.isUnconfirmed ||= isTaken === undefined;
    const isSpent = await findChange(async () => {
      const { data } = await queryAnew(client, {
        query: CHAT_SHARE_RESUB_QUERY,
        variables: { channelLogin },
      });
      const self = data?.user?.self;
      return self != null && self.resubNotification?.token !== tokenID;
    });
    if (!isSpent) return false;
    // Another device can have spent the token, with another text.
    return share.isUnconfirmed || 'already-shared';
  }
  client.cache.updateQuery({ query: CHAT_SHARE_RESUB_QUERY, variables: { channelLogin } }, (answer) => {
    const user = answer?.user;
    return user?.self ? { user: { ...user, self: { ...user.self, resubNotification: null } } } : undefined;
  });
  return true;
}

export function ShareResubCallout({ event, act, onClose, onTimeout }: CalloutBodyProps<'share-resub'>) {
  const { formatMessage } = useIntl();
  const client = useApolloClient();
  const channelLogin = useChannel().login;
  const bridge = useCalloutChatBridge();
  const finish = () => void unfinishedShares.delete(event.id);
  // A viewer who ignores the new offer isn't asked on each return.
  useEffect(() => void unfinishedShares.delete(event.id), [event.id]);

  function openShare(): void {
    const share = { channelLogin, tokenID: event.token, isUnconfirmed: false };
    const tray = createResubShare(event.streakTenureMonths, async (text, includeStreak) => {
      const outcome = await shareResub(client, share, includeStreak, text);
      if (outcome) finish();
      return outcome;
    });
    unfinishedShares.add(event.id);
    bridge.withComposer((chat) => chat.openMessageTray({ ...tray, onDismiss: finish }));
  }
  function lapse(): void {
    const states = getStorageValue(resubNotificationStates);
    if (states[event.id]) setStorageValue(resubNotificationStates, withResubLapsed(states, event.id));
    onClose();
  }
  return (
    <ChatPrivateCallout
      title={formatMessage(messages.title, { months: event.cumulativeTenureMonths })}
      icon={<IconStar size={24} fillColor="fillSuccess" testID={`${TEST_ID}-icon`} />}
      primaryAction={{
        label: formatMessage(sharedMessages.share),
        onPress: () => act(openShare, PrivateCalloutClickType.Share),
      }}
      onClose={lapse}
      progressBar={{ durationSeconds: SHARE_RESUB_TIMEOUT_SECONDS, onTimeout }}
      overlay
      testID={TEST_ID}
    />
  );
}
