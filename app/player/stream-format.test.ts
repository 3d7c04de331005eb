// @vitest-environment node
import { expect, it } from 'vitest';
import {
  type CorvaleGate,
  getStreamThumbnailUrl,
  isCastBlockedFormat,
  isCorvaleEligible,
  isStreamMultiformat,
  isStreamVertical,
  offersVideoLayoutBar,
  servedSourceGroups,
  sourceGroupsForStream,
} from './stream-format';

const previews = { previewImageURL: 'wide', previewImageURLVertical: 'tall' };

// Columns: stream, vertical or not, chosen preview, source groups. A square counts as landscape,
// and so does a height of 0. A dual-format stream counts as vertical even at 1920 by 1080, and has
// both groups.
it.each([
  [{ width: 1080, height: 1920 }, true, 'tall', ['portrait']],
  [{ width: 1920, height: 1080 }, false, 'wide', ['landscape']],
  [{ width: 1080, height: 1080 }, false, 'wide', ['landscape']],
  [{ width: 1080, height: 0 }, false, 'wide', ['landscape']],
  [{ width: 1920, height: 1080, isDualFormat: true }, true, 'tall', ['landscape', 'portrait']],
])('reads the format of %j', (stream, isVertical, preview, groups) => {
  expect(isStreamVertical(stream)).toBe(isVertical);
  expect(getStreamThumbnailUrl({ ...stream, ...previews })).toBe(preview);
  expect(sourceGroupsForStream(stream)).toEqual(groups);
  // The copy is a different object with equal fields, so `toBe` demands one shared array per
  // format, not a new one for each call.
  expect(sourceGroupsForStream({ ...stream })).toBe(sourceGroupsForStream(stream));
  expect(servedSourceGroups({ multiformat: false, stream })).toEqual([]);
});

it('getStreamThumbnailUrl previews the landscape rendition of a dual-format stream only in the treatment arm', () => {
  const stream = { isDualFormat: true };
  // Without the arm, a dual-format stream gets the tall preview, as in the table above.
  expect(getStreamThumbnailUrl({ ...stream, ...previews }, 'treatment')).toBe('wide');
  expect(getStreamThumbnailUrl({ ...stream, previewImageURL: 'wide', previewImageURLVertical: '' })).toBe(
    'wide',
  );
});

/**
 * Opens every gate, so that each row below shows what its own change closes.
 */
const everything: CorvaleGate = {
  flagEnabled: true,
  splitViewFlagEnabled: true,
  isPhone: true,
  isLoggedIn: true,
  sourceGroups: ['portrait'],
};

// The booleans are eligibility, then multiformat. A landscape-only stream is eligible through the
// split view flag alone, and never multiformat here; with that flag off it loses both.
it.each<[Partial<CorvaleGate>, boolean, boolean]>([
  [{}, true, true],
  [{ isLoggedIn: false }, false, false],
  [{ isPhone: false }, false, false],
  [{ sourceGroups: ['landscape'] }, true, false],
  [{ sourceGroups: ['landscape'], splitViewFlagEnabled: false }, false, false],
])('isCorvaleEligible offers the newer stage with %j: %s', (change, isEligible, isMultiformat) => {
  expect(isCorvaleEligible({ ...everything, ...change })).toBe(isEligible);
  expect(isStreamMultiformat({ ...everything, ...change })).toBe(isMultiformat);
});

it('offersVideoLayoutBar relies on the entry format until the source groups are known', () => {
  // Empty source groups mean not yet known, so the entry's portrait flag decides. Once they are
  // known to be landscape only, they overrule it.
  const facts = { adIsPlaying: false, hasVideoStage: true, entryServesPortrait: true, sourceGroups: [] };
  expect(offersVideoLayoutBar(facts)).toBe(true);
  expect(offersVideoLayoutBar({ ...facts, adIsPlaying: true })).toBe(false);
  expect(offersVideoLayoutBar({ ...facts, sourceGroups: ['landscape'] })).toBe(false);
});

// Empty groups don't block casting, nor does portrait beside landscape.
it('isCastBlockedFormat blocks casting only for portrait-only streams', () => {
  expect(
    [[], ['landscape', 'portrait'], ['portrait']].map((groups) => isCastBlockedFormat(groups as [])),
  ).toEqual([false, false, true]);
});
