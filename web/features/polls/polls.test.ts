/*
 * Checks the poll helpers through the folder's index: reading a pushed poll, sorting choices, the
 * flags kept for each viewer, and the analytics event for a vote. The page set up once at the top
 * supplies the recorded events that the last test reads.
 */
import { waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { setUpPage } from '../../platform/testing';
import {
  readPollDismissedFlag,
  readPollMessage,
  readVoteAgainDialogFlag,
  sortPollChoicesByVotes,
  trackPollInteraction,
  writePollDismissedFlag,
  writeVoteAgainDialogFlag,
} from '.';

const { records } = setUpPage();

/**
 * Builds the smallest update that the schema accepts. `fields` is spread last, so a test can add
 * to the poll or replace a default.
 */
const read = (fields: object) =>
  readPollMessage({
    type: 'POLL_UPDATE',
    data: { poll: { poll_id: 'p', title: 'Where?', status: 'ACTIVE', ...fields } },
  });

it('readPollMessage fills missing numbers in a choice, but not in the poll', () => {
  const poll = read({
    choices: [{ choice_id: 'c', title: 'Here', votes: { total: 3 } }],
    votes: { total: 3 },
  });
  expect(poll).toMatchObject({
    choices: [
      { id: 'c', totalVoters: 0, votes: { id: 'c', total: 3, base: 0 }, tokens: { communityPoints: 0 } },
    ],
    votes: { id: 'p', total: 3, base: undefined },
    topCommunityPointsContributor: null,
  });
  expect(read({})?.choices).toEqual([]);
  // A string where a list belongs fails the schema, so there is no poll at all, not one without
  // choices.
  expect(read({ choices: 'junk' })).toBeNull();
});

it('sortPollChoicesByVotes keeps the order of equal totals', () => {
  // Totals of 3, 5, 5 and 1 give the index order 1, 2, 0, 3: the two fives come first and stay in
  // their original order.
  const choices = [3, 5, 5, 1].map((total, index) => ({ index, votes: { total } }));
  expect(sortPollChoicesByVotes(choices).map(({ index }) => index)).toEqual([1, 2, 0, 3]);
});

it('readPollDismissedFlag and readVoteAgainDialogFlag keep a flag for each viewer', () => {
  writePollDismissedFlag('p', null, true);
  writeVoteAgainDialogFlag('p', null, 'c', false);
  expect(Object.keys(localStorage).sort()).toEqual([
    'isPollDismissed_p_anonymous',
    'pollsVoteAgainDialog__c_p_anonymous',
  ]);
  // Viewer `7` has nothing stored, so these reads also show the defaults: not dismissed, and the
  // dialog still on offer.
  expect([readPollDismissedFlag('p', null), readPollDismissedFlag('p', '7')]).toEqual([true, false]);
  expect([readVoteAgainDialogFlag('p', null, 'c'), readVoteAgainDialogFlag('p', '7', 'c')]).toEqual([
    false,
    true,
  ]);
});

it('trackPollInteraction sends null for a free vote and an empty user id', async () => {
  trackPollInteraction({
    userID: '',
    channelID: 'c',
    pollID: 'p',
    action: 'vote',
    actionSource: 'poll_input',
    communityPointsSpent: 0,
  });
  // The event may be recorded some time after the call, so the check is repeated until it holds.
  await waitFor(() =>
    expect(records('analytics', 'polls_client_interaction')).toMatchObject([
      { user_id: null, channel_points_spent: null },
    ]),
  );
});
