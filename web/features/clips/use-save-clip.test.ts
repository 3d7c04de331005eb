import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { PageProviders, setUpPage } from '../../platform/testing';
import { useSaveClip } from './use-save-clip';

const { service } = setUpPage();

it('useSaveClip cuts a clip once, though the first response was lost', async () => {
  const { world } = service().context;
  const clip = [...world.clips.values()].find(({ durationSeconds }) => durationSeconds >= 20);
  if (!clip) throw new Error('No clip is long enough');
  Object.assign(clip, { curator: world.userByLogin('me') });
  const { result } = renderHook(() => useSaveClip(clip.slug), { wrapper: PageProviders });
  const save = () => act(() => result.current.save('Overtaken', { startSeconds: 10, endSeconds: 20 }));

  service().control('next-answer', { operation: 'EditClip', after: true });
  await save();
  expect(result.current.failure).toBe('The clip could not be saved. Try again.');
  await save();
  expect(result.current).toMatchObject({ failure: null, isSaved: true });
});
