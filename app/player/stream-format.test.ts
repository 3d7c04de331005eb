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
  expect(sourceGroupsForStream({ ...stream })).toBe(sourceGroupsForStream(stream));
  expect(servedSourceGroups({ multiformat: false, stream })).toEqual([]);
});

it('shows the landscape picture of two in one arm of the experiment, and whichever there is', () => {
  const stream = { isDualFormat: true };
  expect(getStreamThumbnailUrl({ ...stream, ...previews }, 'treatment')).toBe('wide');
  expect(getStreamThumbnailUrl({ ...stream, previewImageURL: 'wide', previewImageURLVertical: '' })).toBe(
    'wide',
  );
});

const everything: CorvaleGate = {
  flagEnabled: true,
  splitViewFlagEnabled: true,
  isPhone: true,
  isLoggedIn: true,
  sourceGroups: ['portrait'],
};

it.each<[Partial<CorvaleGate>, boolean, boolean]>([
  [{}, true, true],
  [{ isLoggedIn: false }, false, false],
  [{ isPhone: false }, false, false],
  [{ sourceGroups: ['landscape'] }, true, false],
  [{ sourceGroups: ['landscape'], splitViewFlagEnabled: false }, false, false],
])('offers the newer stage with %j: %s', (change, isEligible, isMultiformat) => {
  expect(isCorvaleEligible({ ...everything, ...change })).toBe(isEligible);
  expect(isStreamMultiformat({ ...everything, ...change })).toBe(isMultiformat);
});

it('offers the change of picture by the entry’s word until the stream has told', () => {
  const facts = { adIsPlaying: false, hasVideoStage: true, entryServesPortrait: true, sourceGroups: [] };
  expect(offersVideoLayoutBar(facts)).toBe(true);
  expect(offersVideoLayoutBar({ ...facts, adIsPlaying: true })).toBe(false);
  expect(offersVideoLayoutBar({ ...facts, sourceGroups: ['landscape'] })).toBe(false);
});

it('keeps only portrait pictures off televisions', () => {
  expect(
    [[], ['landscape', 'portrait'], ['portrait']].map((groups) => isCastBlockedFormat(groups as [])),
  ).toEqual([false, false, true]);
});
