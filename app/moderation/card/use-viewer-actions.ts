/*
 * Provides the actions that don't need moderator rights: gifting, following, whispering, reporting
 * and blocking. Each sends its request or hands over to the host, and requests report their
 * outcome through the feedback. Actions that lead to another screen go through `closeAndRun`, so
 * the card is gone before the next step starts. A handler is left undefined when the host or
 * platform can't carry it out, and the whole result is null without a target.
 */
import { useApolloClient } from '@apollo/client/react';
import { type MessageDescriptor, useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { changeFollow, followRefusal } from '#app/follow';
import { hostNavigation } from '#app/host';
import { isFailure, usePlatformOrNull, useTrack } from '#app/platform';
import { SubEventAction, SubLocation, trackMobileSubscribeButton } from '#app/telemetry';
import { type BlockMode, buildChatIgnoreProps, changeBlock } from '../block';
import { useFeedback } from './feedback';
import type { CardTarget } from './identity';
import { sendDeferredWhisper } from './whisper';

const messages = defineMessages({
  followed: { id: 'ViewerCard.followed', defaultMessage: "You''re now following {displayName}!" },
  followFailed: {
    id: 'ViewerCard.followFailed',
    defaultMessage: 'There was an unexpected error while following {displayName}. Please try again.',
  },
  unfollowed: { id: 'ViewerCard.unfollowed', defaultMessage: "You''re no longer following {displayName}." },
  unfollowFailed: {
    id: 'ViewerCard.unfollowFailed',
    defaultMessage: 'There was an unexpected error while unfollowing {displayName}. Please try again.',
  },
});

/** Actions outside moderation, supplied by whoever opens the card. Missing ones aren't offered. */
export interface ViewerCardHost {
  requireLogin(): void;
  openGiftSheet?(target: CardTarget): void;
  mention?(target: CardTarget): void;
  report?(target: CardTarget): void;
  openProfile?(login: string): void;
  openURL?(url: string): void;
  /** Starts a reply to the message from which the card was opened. */
  reply?(): void;
  /** Posts a notice that only the viewer sees in chat. */
  postChatNotice?(text: string): void;
}

interface ViewerActionsInput {
  target: CardTarget | null;
  /**
   * Decides alone whether an action leads to the login. `viewer` can't serve for that, as it may
   * be missing for a while after signing in.
   */
  isLoggedIn: boolean;
  /** Missing until the service has named the viewer. */
  viewer: { id: string; login?: string | null } | null | undefined;
  channelID: string;
  channelLogin: string;
  host: ViewerCardHost;
  close(): void;
  /** Closes the card, then runs the step. */
  closeAndRun(step: () => void): void;
}

/** The actions that any signed-in viewer has on a chatter. */
export function useViewerActions(input: ViewerActionsInput) {
  const { target, viewer, channelID, channelLogin, host, close, closeAndRun } = input;
  const intl = useIntl();
  const client = useApolloClient();
  const errorReporter = usePlatformOrNull()?.errorReporter;
  const track = useTrack();
  const feedback = useFeedback();
  // Has to stay below the last hook call: returning earlier would change the number of hooks
  // between renders once a target arrives.
  if (!target) return null;

  const { id: targetID, displayName } = target;
  const say = (message: MessageDescriptor) => intl.formatMessage(message, { displayName });
  // Within this hook only gifting and whispering call it; the caller gets it as `recordAction`.
  const record = (action: string) =>
    track('chat_viewer_card_action', {
      action,
      channel_id: channelID,
      target_user_id: targetID,
      target_login: target.login,
    });

  // The target comes in as a parameter because TypeScript doesn't carry the null check above into
  // hoisted function declarations.
  async function follow(given: CardTarget): Promise<void> {
    const outcome = await changeFollow(client, given.id, true, { isOptimistic: false });
    const refusal = followRefusal(intl, outcome, displayName);
    // An `unknown` outcome gets the generic text, and a refusal its own. If neither applies,
    // nothing is shown, and the same goes for an `unfollow` that is neither done nor a failure.
    if (outcome.status === 'done') feedback.succeed(say(messages.followed));
    else if (outcome.status === 'unknown') feedback.fail(say(messages.followFailed));
    else if (refusal) feedback.fail(refusal);
  }

  async function unfollow(given: CardTarget): Promise<void> {
    const outcome = await changeFollow(client, given.id, false, { isOptimistic: false });
    if (outcome.status === 'done') feedback.succeed(say(messages.unfollowed));
    else if (isFailure(outcome)) feedback.fail(say(messages.unfollowFailed));
  }

  // Serves both blocking and unblocking, though only blocking is tracked. The texts for success
  // and failure come with the outcome.
  async function setBlock(mode: BlockMode, given: CardTarget): Promise<void> {
    if (mode === 'block') track('chat_ignore_client', buildChatIgnoreProps('chat_card', viewer, given));
    // Closes before the request is sent, so the viewer doesn't wait; the result follows as
    // feedback after the card has gone.
    close();
    const outcome = await changeBlock(client, mode, targetID);
    // A dropped change ends without feedback, as it has no result to announce.
    if (outcome.status === 'dropped') return;
    if (outcome.status === 'done') feedback.succeed(say(outcome.notice));
    else feedback.fail(say(outcome.notice));
  }

  function giftSub(given: CardTarget): void {
    record('gift_sub');
    if (channelID) {
      trackMobileSubscribeButton(track, {
        action: SubEventAction.OpenSingleGiftSubMenu,
        channelLogin,
        channelId: channelID,
        isSubscribed: false,
        subLocation: SubLocation.ViewerCard,
        buttonCta: 'gift_a_sub',
      });
    }
    // Optional call, as the compiler can't tell that this runs only when the host has a gift
    // sheet; `onGiftSub` below makes sure of it.
    closeAndRun(() => host.openGiftSheet?.(given));
  }

  function whisper(given: CardTarget): void {
    record('whisper');
    // Receives `closeAndRun` itself, so that the whisper step can be put off until the card has
    // closed.
    sendDeferredWhisper(closeAndRun, {
      target: { recipientId: given.id, recipientLogin: given.login },
      // The failure goes to the error reporter as a warning and isn't shown to the viewer here.
      // Without a platform there is no reporter, and the call does nothing.
      onError: (error) =>
        errorReporter?.report(error, {
          level: 'warning',
          tags: { vx_error_type: 'chat', vx_category: 'whisper' },
        }),
    });
  }

  /** Sends a signed-out viewer to the login instead of running the action. */
  const signedIn = (action: () => void) => (input.isLoggedIn ? action : () => closeAndRun(host.requireLogin));
  // `&&` passes on undefined when the host lacks the function, which marks the action as not
  // offered. Following depends on no host function, so `onFollow` is there for each target.
  return {
    onGiftSub: host.openGiftSheet && signedIn(() => giftSub(target)),
    onFollow: signedIn(() => void follow(target)),
    onWhisper: hostNavigation.canOpenWhisper ? signedIn(() => whisper(target)) : undefined,
    onReport: host.report && signedIn(() => closeAndRun(() => host.report?.(target))),
    // These three come without the login step; `signedIn` is returned beside them so that the
    // caller can wrap them.
    unfollow: () => void unfollow(target),
    block: () => void setBlock('block', target),
    unblock: () => void setBlock('unblock', target),
    signedIn,
    recordAction: record,
  };
}
