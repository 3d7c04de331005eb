import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { createTestPlatform, TestProviders, VIEWER } from '#test/kit';
import { useContentClassificationStorage } from './acknowledgement';
import { type GatedMedia, useMayPlayUnasked } from './may-play';

const policyOf = (contentGate: string, signPost = 'SIGN_POST_TYPE_NONE') => ({
  contentGateProperties: { contentGate },
  signPostProperties: { signPost, contentClassificationLabels: ['Gambling'] },
});
const MATURE = policyOf('CONTENT_GATE_TYPE_NONE', 'SIGN_POST_TYPE_MATURE');

const wrapper = ({ children }: { children?: React.ReactNode }) => (
  <TestProviders platform={createTestPlatform({ session: { isLoggedIn: true, userId: VIEWER.id } }).platform}>
    {children}
  </TestProviders>
);

const show = (media: Partial<GatedMedia>) =>
  renderHook(
    () => ({
      mayPlay: useMayPlayUnasked({
        channelLogin: 'orla',
        requiredAge: 0,
        labels: [{ id: 'Gambling', localizedName: null }],
        policy: undefined,
        ...media,
      }),
      accept: useContentClassificationStorage(['Gambling'], null).storeAcknowledgement,
    }),
    { wrapper },
  );

it.each<[what: string, media: Partial<GatedMedia>, mayPlay: boolean]>([
  ['content without a policy', {}, true],
  ['mature content whose labels the viewer knows', { policy: MATURE, knowsLabels: true }, true],
  ['mature content', { policy: MATURE }, false],
  ['what is for adults', { requiredAge: 18 }, false],
  [
    'what is for verified adults, though the viewer knows its labels',
    { policy: policyOf('CONTENT_GATE_TYPE_AGE_VERIFICATION_AND_REGION'), knowsLabels: true },
    false,
  ],
  ['what a guardian limits', { policy: policyOf('CONTENT_GATE_TYPE_GUARDIAN_LIMITED') }, false],
])('useMayPlayUnasked: %s', async (_what, media, mayPlay) => {
  const { result } = show(media);
  await act(async () => {});
  expect(result.current.mayPlay).toBe(mayPlay);
});

it('useMayPlayUnasked plays mature content once the viewer has accepted its labels', async () => {
  const { result } = show({ policy: MATURE });
  await act(async () => {});
  act(() => result.current.accept());
  expect(result.current.mayPlay).toBe(true);
});
