/*
 * Checks how display and video ads become input for the transparency sheet, mainly where platforms
 * differ or values are missing or malformed.
 */
import { expect, it } from 'vitest';
import { buildFeedDsaAdInput, buildFeedVideoDsaAdInput, toNativeVideoTransparencyInfo } from './inputs';

/**
 * Has no version, so that each case can supply its own. The capitals in "TRUE" tell the platforms'
 * comparisons apart.
 */
const INFO = {
  advertiserIdNS: 'a',
  campaignIdNS: 'c',
  selectionSignals: { pastActivity: 'STORE_ONLY', context: 'TRUE' },
};

// `Number(null)` is 0, so null is sent as a number, while undefined and words give NaN and are
// left out.
it.each([
  ['12', 12],
  [null, 0],
  ['twelve', undefined],
  [undefined, undefined],
])('buildFeedDsaAdInput sends the program id %s as %s', (programId, value) => {
  expect(buildFeedDsaAdInput({ programId }, 'BDA').adProgramIDValue).toBe(value);
});

// 2147483648 is one more than the largest signed 32-bit integer, so it falls back to 0. iOS
// ignores the text and reports 1, and doesn't accept "TRUE" as true.
it.each([
  ['android', '+7', 7, true],
  ['android', '2147483648', 0, true],
  ['android', '7a', 0, true],
  ['ios', '7', 1, false],
])('toNativeVideoTransparencyInfo: on %s reads the version %s as %s', (platform, text, version, context) => {
  expect(toNativeVideoTransparencyInfo({ ...INFO, version: text }, platform)).toMatchObject({
    version,
    selectionSignals: { context },
  });
});

it("buildFeedVideoDsaAdInput takes a video's ids by platform, and drops an incomplete record outside iOS", () => {
  const dsaVast = {
    adElementId: 'ad',
    lineItemId: 'line',
    creativeElementId: 'creative',
    adDurationSeconds: 15,
    transparencyInfo: { ...INFO, selectionSignals: undefined },
  };
  // The missing signals discard the whole record, which is why the namespaces are empty although
  // `INFO` has them.
  expect(buildFeedVideoDsaAdInput({ dsaVast }, 'android', 'FIRST_FEED_VIDEO', '')).toEqual({
    advertiserIDNS: '',
    campaignIDNS: '',
    adIDValue: 'line',
    creativeIDValue: 'creative',
    slotName: 'MID_FEED_VIDEO',
    selectionSignals: {},
  });
  expect(buildFeedVideoDsaAdInput({ dsaVast }, 'ios', 'FIRST_FEED_VIDEO', 's')).toMatchObject({
    advertiserIDNS: 'a',
    adIDValue: 'ad',
    mediaDurationInSeconds: 15,
    slotName: 'FIRST_FEED_VIDEO',
  });
});
