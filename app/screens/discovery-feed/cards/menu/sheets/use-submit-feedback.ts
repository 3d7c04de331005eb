/*
 * Sends a viewer's "not interested" choice as two mutations started side by side: one adds
 * recommendation feedback, the other reports a feed interaction. The report alone decides the
 * outcome, either an error snackbar or the hidden item with its removal snackbar. The add's
 * pending result is kept for Undo, which needs the new feedback's id to delete it again. Both
 * requests turn failures into plain values, so the submit function has no rejection to handle.
 */
import { useApolloClient } from '@apollo/client/react';
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages, useSnackbar } from '#app/components';
import { graphql } from '#app/graphql';
import { getUniqueID, noop, usePlatformOrNull, useTrack } from '#app/platform';
import {
  ADD_RECOMMENDATION_FEEDBACK_MUTATION,
  MWEB_REPORT_FEED_INTERACTIONS_MUTATION,
} from '#app/portal/report/feedback';
import type { FeedLocation } from '../../../model';
import { type RecFeedbackItem, trackRecFeedback } from '../rec-feedback';
import { REMOVAL_SNACKBAR, SNACKBAR } from './snackbars';

export const DELETE_RECOMMENDATION_FEEDBACK_MUTATION = graphql(`
  mutation DeleteRecommendationFeedback($input: DeleteRecommendationFeedbackInput!) {
    deleteRecommendationFeedback(input: $input) {
      feedbackID
    }
  }
`);

const messages = defineMessages({
  failed: { id: 'npAZA9', defaultMessage: 'Something went wrong while providing feedback' },
  categoryRemoved: { id: '8y0ydE', defaultMessage: 'Content has been removed' },
  channelRemoved: { id: 'l6HAUQ', defaultMessage: '{displayName} has been removed' },
  undo: { id: '6u0w2K', defaultMessage: 'Undo' },
});

export type FeedbackChoice = 'channel' | 'category';

export interface FeedbackSubject {
  channelId: string;
  channelDisplayName: string;
  categoryId?: string;
  /** The item as the feed interaction service knows it. */
  itemId: string;
  itemType: string;
  feedLocation: FeedLocation;
  sourceItemPage: string;
  recFeedbackItem?: RecFeedbackItem;
  /**
   * Read when the report is sent, so a session that starts after rendering is still picked up.
   */
  getFeedSessionId?(): string | undefined;
  /** Called once the feedback is recorded. */
  onHidden?(choice: FeedbackChoice): void;
  /** Called on Undo, after the hidden card has unmounted. Without this callback the snackbar offers no Undo. */
  onUndo?(choice: FeedbackChoice): void;
}

/** Records that the viewer isn't interested, and offers Undo. Never rejects: a failure shows in a snackbar. */
export function useSubmitFeedback(subject: FeedbackSubject): (choice: FeedbackChoice) => Promise<void> {
  const { channelId, categoryId, itemId, itemType, feedLocation, sourceItemPage, onUndo } = subject;
  const client = useApolloClient();
  const session = usePlatformOrNull()?.session;
  const track = useTrack();
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  // The function itself is passed, so React calls it once on mount and the id stays the same for
  // later reports from this card.
  const [fallbackSessionId] = useState(getUniqueID);

  // Resolves to the new feedback's id, or to undefined on a failure or an empty payload. Because
  // it doesn't reject, the caller can leave the promise unawaited without an unhandled rejection.
  const addFeedback = (target: { itemID: string; itemType: string }): Promise<string | undefined> =>
    client
      .mutate({
        mutation: ADD_RECOMMENDATION_FEEDBACK_MUTATION,
        variables: {
          input: {
            category: 'NOT_INTERESTED',
            ...target,
            sourceItemPage,
            sourceItemRequestID: '',
            sourceItemTrackingID: '',
          },
        },
      })
      .then(
        ({ data }) => data?.addRecommendationFeedback?.recommendationFeedback?.id,
        () => undefined,
      );

  // Resolves to true only if the payload exists and carries no error, so a request that succeeds
  // with error 'NO_SESSION' gives false, like a network failure. An empty session id falls back
  // too, since `||` is used and not `??`. With 'no-cache' the answer isn't written to Apollo's
  // cache.
  const reportInteraction = (about: { categoryID: string } | { channelID: string }): Promise<boolean> =>
    client
      .mutate({
        mutation: MWEB_REPORT_FEED_INTERACTIONS_MUTATION,
        fetchPolicy: 'no-cache',
        variables: {
          input: {
            context: { platform: session?.platform ?? 'android' },
            feedLocation,
            sessionID: subject.getFeedSessionId?.() || fallbackSessionId,
            interactions: [
              {
                interactionID: getUniqueID(),
                feedInteractionType: 'FEED_NOT_INTERESTED',
                feedNotInterestedInput: { itemID: itemId, itemType, ...about },
              },
            ],
          },
        },
      })
      .then(
        ({ data }) => !!data?.reportFeedInteractions && !data.reportFeedInteractions.error,
        () => false,
      );

  // Calls `onUndo` before waiting, so the card can return at once even if the add request is still
  // running. Without an id there is nothing to delete, and a failed delete is dropped silently.
  async function undo(choice: FeedbackChoice, pendingFeedbackId: Promise<string | undefined>): Promise<void> {
    onUndo?.(choice);
    const feedbackID = await pendingFeedbackId;
    if (!feedbackID) return;
    const variables = { input: { feedbackID, sourceItemPage } };
    await client.mutate({ mutation: DELETE_RECOMMENDATION_FEEDBACK_MUTATION, variables }).catch(noop);
  }

  return async (choice) => {
    const report = (action: string) => trackRecFeedback(track, subject.recFeedbackItem, action, choice);
    report('submit');
    report('not_interested');

    // Stays undefined for a channel choice and also for a category choice without a category id;
    // both requests then name the channel. With choice 'category' and id '7' they name category 7.
    const categoryID = choice === 'category' ? categoryId : undefined;
    // Not awaited: the removal shouldn't wait for an id that only Undo needs.
    const pendingFeedbackId = addFeedback(
      categoryID ? { itemID: categoryID, itemType: 'CATEGORY' } : { itemID: channelId, itemType: 'CHANNEL' },
    );
    if (!(await reportInteraction(categoryID ? { categoryID } : { channelID: channelId }))) {
      addSnackbar({ ...SNACKBAR, type: 'error', message: formatMessage(messages.failed) });
      return;
    }

    // Reached only after an accepted report. On a failure the function has returned above, so the
    // card stays and no Undo is offered.
    report('post_submit');
    subject.onHidden?.(choice);
    addSnackbar({
      ...REMOVAL_SNACKBAR,
      type: 'info',
      message: formatMessage(choice === 'category' ? messages.categoryRemoved : messages.channelRemoved, {
        displayName: subject.channelDisplayName,
      }),
      action: onUndo && {
        label: formatMessage(messages.undo),
        // Holds the promise of this submission, so Undo deletes the feedback that belongs to this
        // snackbar even after another choice was made.
        onPress: () => void undo(choice, pendingFeedbackId),
      },
    });
  };
}
