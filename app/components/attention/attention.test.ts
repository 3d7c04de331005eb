import { act } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { renderHookWithProviders } from '#test/kit';
import { type Attention, nextPrompt, PAUSE_MS, type Prompt } from './rules';
import { useShown, useTurn } from './turns';

const CALLOUT: Prompt = { kind: 'personal', name: 'callout' };
const SALE: Prompt = { kind: 'offer', name: 'sale' };
const INTRO: Prompt = { kind: 'hint', name: 'intro' };

it.each<[shown: Attention | null, justClosed: Prompt | null, due: Prompt[], next: string | undefined]>([
  // The most important prompt comes first, whatever was due first.
  [null, null, [INTRO, SALE, CALLOUT], 'callout'],
  [null, null, [INTRO, SALE], 'sale'],
  [null, null, [INTRO], 'intro'],
  // All of them wait for a sheet, but only a callout shows beside a poll or an open card.
  ['layer', null, [CALLOUT, SALE, INTRO], undefined],
  ['choice', null, [INTRO, SALE, CALLOUT], 'callout'],
  ['choice', null, [SALE, INTRO], undefined],
  ['opened', null, [INTRO, SALE, CALLOUT], 'callout'],
  ['opened', null, [SALE, INTRO], undefined],
  // Who has just come to a channel wants to see the stream.
  ['arrival', null, [INTRO, SALE], undefined],
  // A pause follows each, in which only the same one may return.
  [null, INTRO, [CALLOUT, SALE], undefined],
  [null, INTRO, [CALLOUT, INTRO], 'intro'],
  ['layer', INTRO, [INTRO], undefined],
  // What the viewer has tapped for doesn't wait for the pause.
  [null, INTRO, [SALE, { ...CALLOUT, isAskedFor: true }], 'callout'],
])('nextPrompt: beside %s and after %j, of %j it opens %s', (shown, justClosed, due, next) => {
  expect(nextPrompt({ shown: shown ? [shown] : [], justClosed, due })?.name).toBe(next);
});

it('useTurn: prompts take turns with a pause, and keep theirs under a later sheet', () => {
  vi.useFakeTimers();
  const scene = { hasSheet: true, hasIntro: true, hasCallout: false, isAskedFor: false };
  const { result, rerender } = renderHookWithProviders(() => {
    useShown('layer', scene.hasSheet);
    const intro = useTurn('hint', 'intro', scene.hasIntro);
    const callout = useTurn('personal', 'callout', scene.hasCallout, scene.isAskedFor);
    return (intro && 'intro') || (callout && 'callout');
  });
  function shows(change: Partial<typeof scene>) {
    Object.assign(scene, change);
    rerender();
    return result.current;
  }
  const pass = (ms: number) => act(() => vi.advanceTimersByTime(ms));
  expect(shows({})).toBe(false);
  expect(shows({ hasSheet: false })).toBe(false);
  pass(PAUSE_MS);
  expect(result.current).toBe('intro');
  expect(shows({ hasSheet: true, hasCallout: true })).toBe('intro');
  expect(shows({ hasSheet: false, hasIntro: false })).toBe(false);
  pass(PAUSE_MS - 1);
  expect(result.current).toBe(false);
  pass(1);
  expect(result.current).toBe('callout');

  // The same prompt may hide and return. Another waits, unless the viewer has asked for it.
  expect(shows({ hasCallout: false })).toBe(false);
  expect(shows({ hasCallout: true })).toBe('callout');
  expect(shows({ hasCallout: false, hasIntro: true })).toBe(false);
  pass(PAUSE_MS);
  expect(shows({})).toBe('intro');
  expect(shows({ hasCallout: true })).toBe('intro');
  expect(shows({ isAskedFor: true })).toBe('callout');
});
