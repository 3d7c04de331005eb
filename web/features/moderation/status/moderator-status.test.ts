/*
 * Checks the one-off role lookup by login: the viewer's own channel, one they moderate, two that
 * give them no role, and an empty login, which yields all false without a request.
 */
import { expect, test } from 'vitest';
import { setUpPage } from '../../../platform/testing';
import { fetchModeratorStatus } from './moderator-status';

setUpPage();

test.each([
  ['me', { isOwner: true, isModeratorOrHigher: true }],
  ['marlow', { isOwner: false, isModeratorOrHigher: true }],
  ['orla', { isOwner: false, isModeratorOrHigher: false }],
  ['nobody', { isOwner: false, isModeratorOrHigher: false }],
  ['', { isOwner: false, isModeratorOrHigher: false }],
])('fetchModeratorStatus in the channel "%s" is %j', async (channelLogin, status) => {
  expect(await fetchModeratorStatus({ channelLogin })).toMatchObject(status);
});
