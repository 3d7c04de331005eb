/*
 * Puts the viewer card into a bottom sheet and connects its data, moderation tools, viewer actions
 * and mod logs. One query loads the user and the viewer; from these come the target, the identity
 * and the permissions, which the moderation and action hooks need. Their handlers go down to the
 * card, and a missing handler means that the action doesn't apply. Ban, delete, block, unblock and
 * unfollow first pass through a question. Whatever leaves the card closes the sheet first and runs
 * once its window has gone.
 */
import { useQuery } from '@apollo/client/react';
import { type ReactNode, useCallback, useEffect, useMemo, useState } from 'react';
import { useIntl } from 'react-intl';
import { Dimensions, useWindowDimensions } from 'react-native';
import type { ChatStore } from '#app/chat';
import { ChatLineHostContext, useChatLineHost } from '#app/chat-lines';
import {
  afterWindowHasGone,
  BottomSheet,
  defineMessages,
  SnackbarHost,
  useSheetHandoff,
} from '#app/components';
import { refetchFailedQueries } from '#app/graphql';
import { useBlockedUserIds } from '#app/graphql/viewer';
import { formatDisplayName, noop, useLastKnown } from '#app/platform';
import { useAuthOptional } from '#app/session';
import { useCurrentUserChatPermissions } from '../current-user';
import { ModLogsView, useViewerCardModLogs } from '../logs';
import type { SocialLink } from './about-section';
import type { ViewerCardBadge } from './badge-gallery';
import { Confirmation, type Question } from './confirmation';
import { ViewerCardHeader } from './header';
import { type CardTarget, channelHasStandardGiftOffer, viewerCardIdentity } from './identity';
import { CHAT_VIEWER_CARD_QUERY, type ViewerCardData } from './query';
import type { SharedChatSourceTag } from './shared-chat-source';
import { useModeration } from './use-moderation';
import { useViewerActions, type ViewerCardHost } from './use-viewer-actions';
import { ViewerCard } from './viewer-card';

const TEST_ID = 'chat-viewer-card';
/** The maximum height in portrait, in per cent: the video stays visible above the card. */
const HIGHEST = 72;
/**
 * Keeps the side sheet usable in narrow windows: a third of 900 is 300, so 320 is used, while a
 * width of 1200 gives 400.
 */
const MIN_SIDE_WIDTH = 320;

const messages = defineMessages({
  name: {
    id: 'ViewerCard.name',
    defaultMessage: 'About {displayName}',
  },
});

/**
 * Reads the window when called, so the sheet gets the present orientation and not that of the
 * first render. A square window counts as portrait.
 */
const isWide = () => {
  const { width, height } = Dimensions.get('window');
  return width > height;
};

export interface ViewerCardMessage {
  id: string;
  isDeleted: boolean;
  /** Renders the message's text as chat does, inline in other text. */
  renderBody(look: { strikethrough: boolean }): ReactNode;
}

export interface ChatViewerCardSheetProps {
  /** The login of the user on the card, as it was when the card opened. */
  login: string;
  /** Their id. Whoever opens the card from a line passes its author's, who may have another login by now. */
  userID?: string;
  /** The name as chat shows it, used until the query has loaded. */
  author?: { displayName: string; color: string } | null;
  /** The message whose author was tapped. */
  message?: ViewerCardMessage | null;
  /** The source channel of a message relayed by shared chat. */
  source?: SharedChatSourceTag | null;
  channelID: string;
  channelLogin: string;
  channelName: string;
  useHighContrastColors: boolean;
  /** The channel's chat, whose new lines the mod logs follow. */
  chatStore: ChatStore;
  /**
   * Its callbacks for mention, reply, profiles and links may be missing, and the card then gets no
   * handler for them.
   */
  host: ViewerCardHost;
  /** Called after the sheet has closed. */
  onClosed(): void;
}

type TargetData = NonNullable<ViewerCardData['targetUser']>;

/**
 * Gives null for a user without a login, which withholds the actions and the logs, since both need
 * a target. An empty display name falls back to the login.
 */
const toTarget = (user: TargetData | null | undefined): CardTarget | null =>
  user?.login ? { id: user.id, login: user.login, displayName: user.displayName || user.login } : null;

/**
 * Leaves out badges without a set or an image, as they could be neither identified nor drawn. A
 * missing title becomes an empty string.
 */
const toBadges = (user: TargetData | null | undefined): ViewerCardBadge[] =>
  (user?.displayBadges ?? []).flatMap((badge) =>
    badge?.setID && badge.image2x
      ? { id: badge.id, setID: badge.setID, title: badge.title ?? '', image2x: badge.image2x }
      : [],
  );

/**
 * A link without an address is dropped, and one without a title shows its address instead.
 */
const toSocials = (user: TargetData | null | undefined): SocialLink[] =>
  (user?.socials ?? []).flatMap(({ id, name, title, url }) =>
    url ? { id, name, title: title || url, url } : [],
  );

/** Opens the sheet and controls its closing. `closeAndRun` closes it, and then runs a step. */
function useClosing(onClosed: () => void) {
  const { activeTarget, requestHandoff, ...sheet } = useSheetHandoff<{ run(): void }>({
    initialVisible: true,
    onPlainClose: onClosed,
  });
  // Runs when a handoff has its target. The step is scheduled before `onClosed`, which may unmount
  // this component, and the effect has no cleanup that would cancel it. A close without a handoff
  // reaches `onClosed` through `onPlainClose` instead.
  useEffect(() => {
    if (!activeTarget) return;
    afterWindowHasGone(() => activeTarget.run());
    onClosed();
  }, [activeTarget, onClosed]);
  const closeAndRun = useCallback((run: () => void) => requestHandoff({ run }), [requestHandoff]);
  // The two handoff members are kept out of the rest, which the caller spreads on the sheet as
  // props.
  return { ...sheet, closeAndRun };
}

/** The host of the chat lines on the card, also in the mod logs: a link closes the card before it opens. */
function useCardLineHost(openURL: ViewerCardHost['openURL'], closeAndRun: (run: () => void) => void) {
  const chatLineHost = useChatLineHost();
  // The result is a context value, so a new object on each render would render every line that
  // reads it again. The `openURL` here replaces that of the surrounding chat, even when the host
  // has none.
  return useMemo(
    () => ({
      ...chatLineHost,
      openURL: openURL && ((url: string) => closeAndRun(() => openURL(url))),
    }),
    [chatLineHost, openURL, closeAndRun],
  );
}

/** The viewer card: a chatter's profile and the actions on them. Opens on mount. */
export function ChatViewerCardSheet(props: ChatViewerCardSheetProps) {
  const { userID, author, message, source, channelID, channelLogin, host, onClosed } = props;
  const { formatMessage } = useIntl();
  const { width: windowWidth } = useWindowDimensions();
  // Outside a session the viewer counts as signed out.
  const isLoggedIn = useAuthOptional()?.isLoggedIn ?? false;
  // The open question, or null. It also decides which window shows the snackbars.
  const [question, setQuestion] = useState<Question | null>(null);

  const { onClose, closeAndRun, ...handoff } = useClosing(onClosed);
  const lineHost = useCardLineHost(host.openURL, closeAndRun);

  // An id wins over a login, since a login can change hands. The cached answer shows at once while
  // the service is asked again, which catches a role that changed since the last opening. With the
  // error policy `all`, data that did arrive is kept beside the error.
  const query = useQuery(CHAT_VIEWER_CARD_QUERY, {
    variables: { ...(userID ? { targetID: userID } : { targetLogin: props.login }), channelID },
    fetchPolicy: 'cache-and-network',
    errorPolicy: 'all',
  });
  const { client, error, loading, refetch } = query;
  // An answer without the user is handed over as nothing, so that a failed refetch doesn't empty a
  // card that was already filled. The key joins the channel and the user, such as "900 501", which
  // keeps one user's data off another's card. Before anything is known, the plain result is used.
  const data =
    useLastKnown(`${channelID} ${userID || props.login}`, query.data?.targetUser && query.data) ?? query.data;
  // A failed reload is ignored here, since the query reports its own error and the card keeps what
  // it shows.
  const reload = () => void refetch().catch(noop);
  const user = data?.targetUser;
  const viewer = data?.currentUser;
  const target = toTarget(user);
  // Prefers the login from the service, as the one the card was opened with may be out of date.
  const login = target?.login ?? props.login;
  const badges = toBadges(user);
  // Gets the errors too, because a missing viewer id alone doesn't tell a signed-out viewer from
  // one that failed to load. In the second case the card counts as the viewer's own.
  const { isSelf, isBlocked } = viewerCardIdentity({
    errors: error,
    currentUserId: viewer?.id,
    targetUserId: user?.id,
    blockedUserIds: useBlockedUserIds(isLoggedIn),
  });
  const { isCurrentUserModerator } = useCurrentUserChatPermissions({ channelID, channelLogin, isLoggedIn });
  // Nobody moderates themselves, so a moderator's own card has no tools.
  const canModerate = isCurrentUserModerator && !isSelf;

  // What isn't named here stays in `moderation` and is spread into the card's actions below. A new
  // member of the hook's result therefore reaches the card without a change here.
  const { status, suspicion, onBan, onDeleteMessage, strikeData, canViewModerationActions, ...moderation } =
    useModeration({
      target,
      channelID,
      viewerID: viewer?.id,
      canModerate,
      isVIP: badges.some(({ setID }) => setID === 'vip'),
      messageID: message?.id,
      postChatNotice: host.postChatNotice,
      onRoleChange: reload,
    });
  // Gets both ways to leave: `close` only closes the sheet, while `closeAndRun` continues with a
  // step afterwards.
  const actions = useViewerActions({
    target,
    isLoggedIn,
    viewer,
    channelID,
    channelLogin,
    host,
    close: onClose,
    closeAndRun,
  });
  const modLogs = useViewerCardModLogs({
    channelID,
    targetUserID: target?.id,
    data,
    canViewModerationActions,
    strikeData,
    // `actions` can be null, and opening a section is then simply not recorded.
    trackExpand: (section) => actions?.recordAction(`expand_${section}`),
  });
  const { showModLogs, openModLogsTab, counts } = modLogs;
  // Loads the log view as soon as its section shows, so that opening a tab needn't wait for it.
  useEffect(() => {
    if (showModLogs) void ModLogsView.preload();
  }, [showModLogs]);
  // Makes a press handler that only opens the question. The action itself runs from `onConfirm`.
  const ask = (next: Question) => () => setQuestion(next);

  // The viewer may lose the role, and with it the tools, while a question is open.
  if ((question === 'ban' && !onBan) || (question === 'delete' && !onDeleteMessage)) setQuestion(null);

  // Questions other than ban and delete are named like the methods of `actions` that they confirm,
  // so a new question needs a method of the same name there. Ban and delete are called optionally,
  // because their handlers vanish with the role.
  function onConfirm(confirmed: Question): void {
    if (confirmed === 'ban') void onBan?.();
    else if (confirmed === 'delete') void onDeleteMessage?.();
    else actions?.[confirmed]();
  }

  // Either source is enough: a deletion made on this card, or a line that chat had already marked
  // as deleted.
  const isMessageDeleted = moderation.isMessageDeleted || message?.isDeleted === true;
  // The loaded name comes first, then the one chat shows, then the login. An empty name from chat
  // is skipped as well.
  const displayName = target?.displayName ?? (author?.displayName || login);
  const name = formatDisplayName(login, displayName);
  // An empty colour counts as none, so the colour from the chat line can take its place.
  const color = user?.chatColor || author?.color || null;
  // Held in constants so that the checks below also narrow the types inside the handlers that run
  // later.
  const { mention, reply, openProfile } = host;
  // A refetch with a user already known doesn't count as loading, so a filled card doesn't fall
  // back to placeholders.
  const isLoading = loading && !user;
  // An open tab replaces the card, in a sheet of fixed height whose body scrolls by itself.
  const logsPage =
    openModLogsTab && target && viewer
      ? {
          sheet: {
            initialDetent: HIGHEST,
            resizable: false,
            scrollable: false,
            header: undefined,
            title: name,
            onBack: modLogs.onBack,
            headerActionsEnd: <BottomSheet.HeaderCloseAction onPress={onClose} testID="mod-logs-close" />,
          },
          body: (
            <ModLogsView
              initialTab={openModLogsTab}
              counts={counts}
              channelID={channelID}
              channelLogin={channelLogin}
              target={target}
              isTargetModerated={modLogs.isTargetModerated}
              strikeKey={modLogs.strikeKey}
              viewerID={viewer.id}
              chatStore={props.chatStore}
            />
          ),
        }
      : null;
  // The props of the log page are spread last, so they override those of the card: `header:
  // undefined` removes the profile header, and a title with a back button takes its place. The
  // line host wraps both pages, so a link closes the sheet from either one. `subActive` holds on
  // the channel's own card and whenever `subscribedMonths` isn't null, so 0 months counts too. On
  // the viewer's own card mention, block and report get no handler.
  return (
    <ChatLineHostContext value={lineHost}>
      <BottomSheet
        {...handoff}
        onClose={onClose}
        maximumDetent={HIGHEST}
        renderAsAboveBreakpoint="side"
        breakpointCondition={isWide}
        // As wide as the chat column that the card covers.
        sideWidth={Math.max(MIN_SIDE_WIDTH, windowWidth / 3)}
        avoidKeyboard
        accessibilityLabel={formatMessage(messages.name, { displayName: name })}
        header={
          <ViewerCardHeader
            login={login}
            displayName={displayName}
            color={color}
            profileImageURL={user?.profileImageURL}
            bannerImageURL={user?.bannerImageURL}
            createdAt={user?.createdAt}
            statuses={[...(status ? [status] : []), ...(isBlocked ? (['blocked'] as const) : [])]}
            isLoading={isLoading}
            onOpenProfile={
              target && openProfile ? () => closeAndRun(() => openProfile(target.login)) : undefined
            }
            testID={TEST_ID}
          />
        }
        overlay={
          <>
            {/* The question's window shows the snackbars itself. */}
            {!question && <SnackbarHost testID="chat-viewer-card-snackbar-host" />}
            <Confirmation
              question={question}
              displayName={name}
              channelName={props.channelName}
              onConfirm={onConfirm}
              onClose={() => setQuestion(null)}
            />
          </>
        }
        testID="chat-viewer-card-sheet"
        {...logsPage?.sheet}
      >
        {logsPage?.body ?? (
          <ViewerCard
            suspicion={suspicion}
            badges={badges}
            overview={user?.relationTo ? { ...user.relationTo, channelName: props.channelName } : null}
            message={
              message
                ? {
                    source,
                    body: message.renderBody({ strikethrough: isMessageDeleted }),
                    displayName,
                    primaryColorHex: color?.replace('#', ''),
                    useHighContrastColors: props.useHighContrastColors,
                    badges,
                    isDeleted: isMessageDeleted,
                    onReply: viewer && reply ? () => closeAndRun(reply) : undefined,
                    onDelete: onDeleteMessage && moderation.canModerateTarget ? ask('delete') : undefined,
                  }
                : null
            }
            actions={
              target && actions
                ? {
                    ...moderation,
                    canModerate,
                    displayName,
                    isSelf,
                    isFollowing: Boolean(user?.self?.follower?.followedAt),
                    subActive: target.id === channelID || user?.relationTo?.subscribedMonths != null,
                    isBlocked,
                    onGiftSub: channelHasStandardGiftOffer(data?.channelUser) ? actions.onGiftSub : undefined,
                    onFollow: actions.onFollow,
                    onUnfollow: ask('unfollow'),
                    onWhisper: actions.onWhisper,
                    onMention:
                      viewer && mention && !isSelf ? () => closeAndRun(() => mention(target)) : undefined,
                    onBan: onBan && ask('ban'),
                    onBlock: isSelf ? undefined : actions.signedIn(ask('block')),
                    onUnblock: ask('unblock'),
                    onReport: isSelf ? undefined : actions.onReport,
                  }
                : null
            }
            modLogs={showModLogs && target ? { counts, onSelectTab: modLogs.onSelectTab } : null}
            about={{
              description: user?.description,
              socials: toSocials(user),
              onSocialLinkPress: lineHost.openURL,
            }}
            isLoading={isLoading}
            hasFailed={error !== undefined}
            onRetry={() => refetchFailedQueries(client)}
            testID={TEST_ID}
          />
        )}
      </BottomSheet>
    </ChatLineHostContext>
  );
}
