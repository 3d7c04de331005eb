/*
 * Runs the tray selection and the sheet copy together, so that a banner and the sheet it opens are
 * checked against the same facts. Each row changes a few modes and facts of an otherwise
 * unrestricted chat, and matches the banner's kind and the sheet's message in one string.
 */
import { createIntl } from 'react-intl';
import { expect, it } from 'vitest';
import { ALL_ROOM_MODES_ENFORCED, type RoomModeRestrictions } from '../room-modes';
import { selectChatModeTray, type TrayFacts } from '../select-tray';
import { chatRestrictionsSheetCopy } from './copy';

const intl = createIntl({ locale: 'en' });

/** The banner's kind, and the message of the sheet that it opens. */
function explain(modes: Partial<RoomModeRestrictions>, facts: Partial<TrayFacts>) {
  const restrictions = {
    slowModeSeconds: 0,
    followerOnlyMinutes: null,
    emoteOnly: false,
    subsOnly: false,
    r9k: false,
    secondsUntilCanSend: 0,
    emoteOnlyExempt: false,
    enforcedRoomModes: ALL_ROOM_MODES_ENFORCED,
    ...modes,
  } as RoomModeRestrictions;
  const all = {
    restrictions,
    accountReasons: [],
    followSecondsRemaining: null,
    skipSubsOnly: false,
    ...facts,
  };
  // With no tray there is no copy either, and the string starts with "undefined". The rows that
  // expect no banner match on that.
  const tray = selectChatModeTray(all);
  const copy =
    tray &&
    chatRestrictionsSheetCopy(intl, tray.restriction, restrictions, 'Orla', all.followSecondsRemaining);
  return `${tray?.kind}: ${copy?.message}`;
}

// Rows with several restrictions pin down which one wins; subscribers-only comes before
// emote-only, for example. The numbers pin down the units: 300 seconds left reads "5 minutes", and
// a slow mode of 150 seconds is 2.5 minutes, rounded to 3.
it.each<[Partial<RoomModeRestrictions>, Partial<TrayFacts>, RegExp]>([
  [{}, { accountReasons: ['SOMETHING_NEW'] }, /^undefined/],
  [{ r9k: true }, { accountReasons: ['SOMETHING_NEW'] }, /^uniqueChat: .*identical/],
  [{ subsOnly: true }, { accountReasons: ['VERIFIED_ONLY'] }, /^verifyEmail: Orla lets/],
  [
    {},
    { accountReasons: ['VERIFIED_ONLY', 'EMAIL_ALIAS_BANNED_FROM_CHANNEL'] },
    /^emailBanned: .* in Orla's channel/,
  ],
  [{ subsOnly: true, emoteOnly: true }, {}, /^subsOnly: .*subscriber of Orla/],
  [{ subsOnly: true, emoteOnly: true }, { skipSubsOnly: true }, /^emoteOnly/],
  [{ followerOnlyMinutes: 10 }, {}, /^followerOnly: .* of Orla to chat\.$/],
  [{ followerOnlyMinutes: 10 }, { followSecondsRemaining: 300 }, /for 10 minutes .* in 5 minutes\.$/],
  [
    { followerOnlyMinutes: 10, slowModeSeconds: 1 },
    { followSecondsRemaining: 0 },
    /^slowMode: .* 1 second\.$/,
  ],
  [{ slowModeSeconds: 150 }, {}, /every 3 minutes\.$/],
  [{ slowModeSeconds: 30, enforcedRoomModes: new Set() }, {}, /^undefined/],
])('selectChatModeTray and its sheet: %j, %j', (modes, facts, expected) => {
  expect(explain(modes, facts)).toMatch(expected);
});
