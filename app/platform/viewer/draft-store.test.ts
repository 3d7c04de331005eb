import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { createDraftStore, useDraft } from './draft-store';
import { endUnnamedViewer, setViewerIdentity, type ViewerId } from './identity';

it('useDraft: a text that was begun before its author had a name becomes theirs, and ends with one who never gets any', () => {
  const store = createDraftStore('');
  const { result, rerender } = renderHook(({ viewer }) => useDraft(store, 'orla', viewer), {
    initialProps: { viewer: undefined as ViewerId },
  });
  const shownTo = (viewer: ViewerId) => {
    rerender({ viewer });
    return result.current[0];
  };
  act(() => result.current[1]('hello'));
  setViewerIdentity({ userId: 'me' });
  expect(shownTo('me')).toBe('hello');
  act(() => setViewerIdentity({}));
  // It stays in sight of the one who has just been signed out.
  expect([shownTo(null), shownTo(undefined), shownTo('ben'), shownTo('me')]).toEqual([
    'hello',
    '',
    '',
    'hello',
  ]);

  shownTo(undefined);
  act(() => result.current[1]('secret'));
  act(endUnnamedViewer);
  expect(['ben', 'me'].map(shownTo)).toEqual(['', 'hello']);

  shownTo(undefined);
  act(() => result.current[1]('newer'));
  expect(shownTo('me')).toBe('newer');
});
