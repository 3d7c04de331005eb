/*
 * Drives the overflow menu and the feedback sheet as a viewer would, against a test platform and a
 * GraphQL client with prepared answers. `renderSheet` mounts a sheet in a host that owns its
 * visibility and hands back the requests and tracked events, and `menuOf` and `submitFeedback`
 * build on it for the two sheets. The tests press elements by test id, wait for the resulting
 * text, and then compare what was sent, tracked and called back. Double taps check that one
 * decision has one effect.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { type ReactElement, useState } from 'react';
import { expect, it, vi } from 'vitest';
import { buildUnfollowOptimisticResponse } from '#app/follow';
import { noop } from '#app/platform';
import {
  createTestGraphQLClient,
  createTestPlatform,
  type GraphQLAnswers,
  renderWithProviders,
} from '#test/kit';
import { buildRecFeedbackItem } from '../rec-feedback';
import { FeedbackBottomSheet, FeedOverflowMenu } from '.';

/**
 * The ids here match the ones the tests expect in requests: channel 1 and category 7.
 */
const CLIP = buildRecFeedbackItem('clip', {
  broadcaster: { id: '1' },
  game: { id: '7', displayName: 'Chess' },
});
/**
 * An answer with errors and no data. The block test recognises a lost response by comparing with
 * this very object, so a copy of it in the table would not count as one.
 */
const DOWN = { errors: [{ message: 'down' }] };

/**
 * A function and not a ready element, because the host has to pass its current `visible` and
 * `onClose` at each render.
 */
type SheetOf = (props: { visible: boolean; onClose(): void }) => ReactElement;

/**
 * The caller's answers are spread last, so they can replace the default empty answer for
 * `FollowNotifications`. The viewer is logged in.
 */
function renderSheet(sheetOf: SheetOf, answers: GraphQLAnswers, flags = {}) {
  const { platform, events } = createTestPlatform({ session: { isLoggedIn: true, userId: '42' }, flags });
  const { client, asked } = createTestGraphQLClient({ FollowNotifications: { user: null }, ...answers });
  // Holds the visibility in real state, so that a sheet that calls `onClose` is rendered again
  // with `visible` false, which the test of the full video row depends on.
  function Host() {
    const [visible, setVisible] = useState(true);
    return sheetOf({ visible, onClose: () => setVisible(false) });
  }
  renderWithProviders(<Host />, { platform, graphql: client });
  // Matches the end of the operation name, so 'ReportFeedInteractions' also finds
  // 'MwebVerticalFeed_ReportFeedInteractions'. The list is filtered at each call, so a later call
  // includes requests sent in the meantime.
  const inputsOf = (name: string) =>
    asked.filter(({ operationName }) => operationName.endsWith(name)).map(({ variables }) => variables.input);
  return { inputsOf, events };
}

/**
 * Nothing is awaited between the clicks, so the second one arrives before the first one's request
 * can be answered.
 */
function doubleTap(element: HTMLElement): void {
  fireEvent.click(element);
  fireEvent.click(element);
}

/**
 * Takes the case's values first and returns the function that `renderSheet` calls with the sheet's
 * visibility.
 */
const menuOf =
  (isFollowing: boolean, onBlocked = noop): SheetOf =>
  (sheet) => (
    <FeedOverflowMenu
      {...sheet}
      onClosed={noop}
      channel={{ id: '1', name: 'Pax', isFollowing }}
      recFeedbackItem={CLIP}
      onShare={noop}
      onNotInterested={noop}
      onReport={noop}
      onWatchFullVideo={noop}
      onBlocked={onBlocked}
    />
  );

const BLOCKED = { blockUser: { error: null, targetUser: null } };
const UNFOLLOWED = buildUnfollowOptimisticResponse('1');
const FAILED = 'Something went wrong. Please try again.';

// The columns after the name are: whether the channel is followed, the answers to the block and to
// the unfollow, the snackbar text, and the number of unfollow requests. That number is 0 if the
// channel isn't followed or the block fails, 1 if the unfollow succeeds, and 2 if it fails or
// returns no follow, because it is tried again. A failed unfollow doesn't undo the block, so the
// text is then 'Blocked Pax'.
it.each([
  ['a followed channel', true, BLOCKED, UNFOLLOWED, 'Blocked and unfollowed Pax', 1],
  ['another channel', false, BLOCKED, UNFOLLOWED, 'Blocked Pax', 0],
  [
    'a channel blocked before',
    true,
    { blockUser: { error: { code: 'TARGET_ALREADY_BLOCKED' }, targetUser: null } },
    UNFOLLOWED,
    'Blocked and unfollowed Pax',
    1,
  ],
  ['a failed unfollow', true, BLOCKED, DOWN, 'Blocked Pax', 2],
  ['an unfollow of nothing', true, BLOCKED, { unfollowUser: { follow: null } }, 'Blocked Pax', 2],
  [
    'a refusal',
    true,
    { blockUser: { error: { code: 'FORBIDDEN' }, targetUser: null } },
    UNFOLLOWED,
    FAILED,
    0,
  ],
  ['no payload', true, { blockUser: null }, UNFOLLOWED, FAILED, 0],
  ['a failed request', true, DOWN, UNFOLLOWED, FAILED, 0],
])(
  'FeedOverflowMenu: a double tap blocks once and reports the outcome, for %s',
  async (_case, isFollowing, BlockUser, UnfollowUser, message, unfollows) => {
    const onBlocked = vi.fn();
    const { inputsOf, events } = renderSheet(menuOf(isFollowing, onBlocked), { BlockUser, UnfollowUser });
    fireEvent.click(screen.getByTestId('feed-overflow-block'));
    // The menu row only opens a dialog; the double tap goes to the dialog's confirming button.
    doubleTap(await screen.findByTestId('feed-block-dialog-action'));
    await screen.findByText(message);

    // A channel that was blocked before counts as blocked too, so the callback and the event are
    // expected for it as well.
    const isBlocked = message !== FAILED;
    // A lost response says nothing, so the request is sent again.
    const isLost = BlockUser === DOWN || (BlockUser as { blockUser: unknown }).blockUser === null;
    // The request names its context 'FEED', while the tracked event below carries
    // 'home#clips_feed'. The two values are separate and must not be swapped.
    const input = { targetUserID: '1', sourceContext: 'FEED' };
    expect(inputsOf('BlockUser')).toEqual(isLost ? [input, input] : [input]);
    expect(inputsOf('UnfollowUser')).toHaveLength(unfollows);
    expect(onBlocked).toHaveBeenCalledTimes(Number(isBlocked));
    const tracked = {
      event: 'user_add_block',
      properties: { blocked_user_id: '1', source_context: 'home#clips_feed' },
    };
    expect(events).toEqual(isBlocked ? [tracked] : []);
  },
);

it('ClipToolsGroup: is absent without its flag', () => {
  renderSheet(menuOf(false), {});
  expect(screen.queryByTestId('feed-overflow-full-video')).toBeNull();
});

it('ClipToolsGroup: the switch keeps the menu open, the full video closes it', async () => {
  renderSheet(menuOf(false), {}, { 'pemmaro-clip-menu-options': true });
  const row = screen.getByTestId('feed-overflow-auto-advance');
  fireEvent.click(row);
  // The row was looked up before the press, so the change on that same element also shows that the
  // menu stayed mounted.
  await waitFor(() => expect(row.getAttribute('aria-checked')).toBe('true'));
  fireEvent.click(screen.getByTestId('feed-overflow-full-video'));
  await waitFor(() => expect(screen.queryByTestId('feed-overflow-menu')).toBeNull());
});

/**
 * Without an argument this is a successful report. With one it is a request that gets through but
 * is refused in its payload, which has to be told apart from `DOWN`.
 */
const reported = (error: string | null = null) => ({
  reportFeedInteractions: { id: '1', session: null, interactions: [], isFetchNeeded: false, error },
});

/**
 * Opens the sheet, picks a choice and submits it with a double tap, but doesn't wait for the
 * outcome; each test awaits its own snackbar.
 */
function submitFeedback(choice: string, answers: GraphQLAnswers) {
  const callbacks = { onHidden: vi.fn(), onUndo: vi.fn() };
  const rendered = renderSheet(
    (sheet) => (
      <FeedbackBottomSheet
        {...sheet}
        {...callbacks}
        channelId="1"
        channelDisplayName="Pax"
        categoryId="7"
        itemId="slug"
        itemType="CLIP"
        feedLocation="CLIPS"
        sourceItemPage="page"
        recFeedbackItem={CLIP}
      />
    ),
    answers,
  );
  fireEvent.click(screen.getByTestId(`feed-feedback-${choice}`));
  doubleTap(screen.getByTestId('feed-feedback-submit'));
  return {
    ...rendered,
    ...callbacks,
    // A function, so that it reads the events tracked up to the moment of the call.
    actions: () => rendered.events.map(({ properties }) => properties.feedback_action),
  };
}

it.each([
  ['channel', { itemID: '1', itemType: 'CHANNEL' }, { channelID: '1' }, 'Pax has been removed'],
  ['category', { itemID: '7', itemType: 'CATEGORY' }, { categoryID: '7' }, 'Content has been removed'],
])(
  'FeedbackBottomSheet: removes the %s, and an early Undo withdraws it later',
  async (choice, target, about, message) => {
    // Is replaced by the resolver of the pending add request, which lets the test decide when the
    // feedback id arrives.
    let answer = noop;
    const added = { addRecommendationFeedback: { recommendationFeedback: { id: 'f1' } } };
    const { inputsOf, actions, onHidden, onUndo } = submitFeedback(choice, {
      MwebVerticalFeed_ReportFeedInteractions: reported(),
      AddRecommendationFeedback: () =>
        new Promise((resolve) => {
          answer = () => resolve(added);
        }),
    });
    // The text shows up while the add request is still open, so the removal can't depend on that
    // answer.
    await screen.findByText(message);
    // One call with one argument, although submit was tapped twice.
    expect(onHidden.mock.calls).toEqual([[choice]]);
    expect(actions()).toEqual(['submit', 'not_interested', 'post_submit']);
    expect(inputsOf('AddRecommendationFeedback')).toMatchObject([{ category: 'NOT_INTERESTED', ...target }]);
    expect(inputsOf('ReportFeedInteractions')).toMatchObject([
      { interactions: [{ feedNotInterestedInput: { itemID: 'slug', itemType: 'CLIP', ...about } }] },
    ]);

    // The order matters: Undo is pressed before the id exists, `onUndo` must have run at once, and
    // the delete request can follow only after `answer()` supplies 'f1'.
    fireEvent.click(screen.getByText('Undo'));
    expect(onUndo.mock.calls).toEqual([[choice]]);
    answer();
    await waitFor(() =>
      expect(inputsOf('DeleteRecommendationFeedback')).toEqual([
        { feedbackID: 'f1', sourceItemPage: 'page' },
      ]),
    );
  },
);

it.each([
  ['fails', DOWN],
  ['is refused', reported('NO_SESSION')],
])('FeedbackBottomSheet: leaves the card when the report %s', async (_case, answer) => {
  const { actions, onHidden } = submitFeedback('channel', {
    MwebVerticalFeed_ReportFeedInteractions: answer,
  });
  await screen.findByText('Something went wrong while providing feedback');
  expect(onHidden).not.toHaveBeenCalled();
  // 'post_submit' is missing here because it is tracked after an accepted report.
  expect(actions()).toEqual(['submit', 'not_interested']);
});
