/*
 * Checks the message, the actionable flag and the streamer flag together for each refusal code.
 * The rows include a duration without its own text, a null code, and `constructor`, a name that a
 * plain object would inherit and wrongly find.
 */
import { expect, it } from 'vitest';
import {
  clipPermissionGuidanceMessage,
  isActionableCreateClipError,
  shouldShowClipPermissionsErrorToStreamer,
} from '.';

it.each([
  ['FOLLOWING_LENGTH_REQUIREMENT_NOT_MET', 1440, 'Follow for 1d to clip', true],
  ['FOLLOWING_LENGTH_REQUIREMENT_NOT_MET', 45, 'Following length requirement not met', true],
  ['USER_NOT_FOLLOWING', 10, 'Follow to clip', true],
  ['PARTICIPATING_DJ', null, "DJ channels can't be clipped.", false],
  ['constructor', null, null, false],
  [null, 10, null, false],
])('clipPermissionGuidanceMessage: %s with %s minutes', (code, minutes, text, isActionable) => {
  expect(clipPermissionGuidanceMessage(code, minutes)).toBe(text);
  expect(isActionableCreateClipError(code)).toBe(isActionable);
  expect(shouldShowClipPermissionsErrorToStreamer(code)).toBe(text !== null);
});
