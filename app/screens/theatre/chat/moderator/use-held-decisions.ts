import { useState } from 'react';
import type { VodeDerLine } from '#app/chat';
import { ModerationActionSource, moderationUserType } from '#app/moderation/operations';
import { useLatestRef, useTrack } from '#app/platform';
import { useChannel } from '#app/theatre-session';
import { useModeratorActions } from './use-moderator-actions';

/** Tracks and sends a moderator's decisions on held messages. Stable, so that lines don't re-render. */
export function useHeldDecisions() {
  const latest = useLatestRef({
    channel: useChannel(),
    moderation: useModeratorActions(),
    track: useTrack(),
  });
  const [decisions] = useState(() => {
    function track(action: string, source: ModerationActionSource, line: VodeDerLine): void {
      const { channel } = latest.current;
      latest.current.track('client_chat_moderation', {
        action,
        channel: channel.login,
        channel_id: channel.id ?? '',
        ...(line.senderUserId && { target_user_id: line.senderUserId }),
        target_login: line.user,
        user_type: moderationUserType(channel.id, channel.viewer.id),
        mod_status: 'mod',
        type: 'login',
        source,
        msg_id: line.caughtMessageId,
      });
    }
    const decide = (action: 'allow' | 'deny') => (line: VodeDerLine, done: (isTaken: boolean) => void) => {
      const { moderation } = latest.current;
      if (!moderation) return done(false);
      track(action, ModerationActionSource.VodederCaughtMessage, line);
      moderation[`${action}HeldMessage`](line.caughtMessageId, done);
    };
    return {
      allowHeldMessage: decide('allow'),
      denyHeldMessage: decide('deny'),
      sendHeldMessageFeedback: (line: VodeDerLine) =>
        track('baseline_feedback', ModerationActionSource.VodederBaselineCaughtMessage, line),
    };
  });
  return decisions;
}
