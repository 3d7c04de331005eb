import { useApolloClient } from '@apollo/client/react';
import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { useSharedChatData } from '#app/chat-lines';
import { BottomSheet, useSnackbar } from '#app/components';
import type { VerifyKind } from '#app/portal/phone';
import { useChannel } from '#app/theatre-session';
import type { ChatReport } from '../../room';
import type { Ban, BanSheetView } from '../ban';
import { useFollowSecondsRemaining } from '../follow-age';
import type { ActiveStrike, ChatRestriction } from '../gate';
import type { RoomModeRestrictions } from '../room-modes';
import { strikeTitles } from '../strike-titles';
import { banViewLabels } from '../unban-messages';
import { cancelUnbanRequest, makeOnAppealFiled } from './appeal';
import { ChatRestrictionsSheetContent } from './content';
import { chatRestrictionsSheetCopy } from './copy';
import { useRestrictionImpression } from './impression';
import { ChannelModNote, channelModNoteTitle } from './mod-note';
import { BanInfo, WarningContent } from './strike-contents';
import { TimedOutContent, timedOutContentTitle } from './timed-out';
import { UnbanRequestForm } from './unban-form';

export interface ChatRestrictionsSheetProps {
  visible: boolean;
  onClose(): void;
  onClosed(): void;
  restriction: ChatRestriction;
  restrictions: RoomModeRestrictions;
  followedAtMs: number | null;
  ban: Ban | null;
  banView: BanSheetView;
  onShowBanView(view: BanSheetView, reason?: string): void;
  onFollow(): void;
  onSubscribe?(): void;
  onVerify(kind: VerifyKind): void;
  onAcknowledgeWarning(strike: ActiveStrike): Promise<void>;
  onReport(report: ChatReport): void;
  onOpenSharedChatChannel(login: string): void;
}

interface Page {
  title: string;
  body: ReactNode;
}

function useStrikePage(props: ChatRestrictionsSheetProps): Page | null {
  const { restriction, ban, banView, onClose, onShowBanView } = props;
  const intl = useIntl();
  const client = useApolloClient();
  const { addSnackbar, removeSnackbar } = useSnackbar();
  const { displayName, viewer } = useChannel();
  const { sharedChatDataByChannelID } = useSharedChatData();
  if (restriction.kind !== 'strike') return null;
  const { strike } = restriction;
  const { channelID, channelName } = strike;
  const report = (contentType: string, contentID?: string) => () =>
    props.onReport({
      targetUserID: channelID,
      channelDisplayName: channelName ?? displayName,
      channelID,
      contentType,
      contentID,
    });

  if (strike.type === 'timeout') {
    return {
      title: timedOutContentTitle(intl),
      body: (
        <TimedOutContent
          expiresAt={strike.endsAtMs}
          sharedChatChannel={channelName}
          onElapsed={onClose}
          onClose={onClose}
        />
      ),
    };
  }
  if (strike.type === 'warning') {
    return {
      title: intl.formatMessage(strikeTitles.warning),
      body: (
        <WarningContent
          strike={strike}
          channelName={displayName}
          onAcknowledge={() => props.onAcknowledgeWarning(strike)}
          onReport={report('CHAT_WARNING_REPORT', strike.id)}
        />
      ),
    };
  }
  if (!ban) return null;
  if (banView === 'form') {
    return {
      title: intl.formatMessage(banViewLabels.form),
      body: (
        <UnbanRequestForm
          channelID={channelID}
          currentUserID={viewer.id}
          onAppealFiled={makeOnAppealFiled({
            intl,
            addSnackbar,
            removeSnackbar,
            cancelUnbanRequest: (id) => cancelUnbanRequest(client, channelID, id),
            reopenForm: (reason) => onShowBanView('form', reason),
          })}
          onClose={onClose}
        />
      ),
    };
  }
  if (banView === 'modNote') {
    const onReport = ban.noteReportID ? report('MODERATOR_NOTE_REPORT', ban.noteReportID) : undefined;
    return {
      title: channelModNoteTitle(intl, displayName),
      body: <ChannelModNote resolverMessage={ban.resolverMessage} onClose={onClose} onReport={onReport} />,
    };
  }
  const otherLogin = channelName && sharedChatDataByChannelID.get(channelID)?.login;
  return {
    title: intl.formatMessage(strikeTitles.ban),
    body: (
      <BanInfo
        strike={strike}
        ban={ban}
        onShowView={onShowBanView}
        onOpenChannel={otherLogin ? () => props.onOpenSharedChatChannel(otherLogin) : undefined}
        onReport={report('USER_REPORT')}
        onClose={onClose}
      />
    ),
  };
}

/** Tells the viewer why they can't chat, and offers the step that helps. */
export function ChatRestrictionsSheet(props: ChatRestrictionsSheetProps) {
  const { visible, onClose, restriction, restrictions } = props;
  const intl = useIntl();
  const { id: channelID, login: channelLogin, displayName } = useChannel();
  useRestrictionImpression({ visible, active: restriction, restrictions, channelLogin, channelID });
  const follow = useFollowSecondsRemaining(props.followedAtMs, restrictions.followerOnlyMinutes);
  const copy = chatRestrictionsSheetCopy(
    intl,
    restriction,
    restrictions,
    displayName,
    follow.secondsRemaining,
  );
  const strikePage = useStrikePage(props);
  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      onClosed={props.onClosed}
      title={(copy ?? strikePage)?.title}
      titleAlignment="center"
      avoidKeyboard
      testID="chat-restriction"
    >
      {copy ? (
        <ChatRestrictionsSheetContent
          {...props}
          copy={copy}
          channelLogin={channelLogin}
          channelID={channelID}
        />
      ) : (
        strikePage?.body
      )}
    </BottomSheet>
  );
}
