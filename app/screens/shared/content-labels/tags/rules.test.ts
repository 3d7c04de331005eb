import { expect, it } from 'vitest';
import { hasCclDisclosureTag } from './rules';

const MATURE = { signPostProperties: { signPost: 'SIGN_POST_TYPE_MATURE' } };

it.each([
  ['a mature signpost without labels', MATURE, [], false, true],
  ['a label under a policy without signpost', {}, [{}], false, true],
  ['labels without a policy', null, [{}], false, false],
  ['a policy alone', {}, [], false, false],
  ['suppressed', MATURE, [{}], true, false],
])('hasCclDisclosureTag: %s', (_name, policy, labels, suppressed, expected) => {
  const stream = { contentClassificationLabelPolicyProperties: policy, contentClassificationLabels: labels };
  expect(hasCclDisclosureTag({ stream }, suppressed)).toBe(expected);
});
