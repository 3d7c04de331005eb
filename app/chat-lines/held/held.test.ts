/*
 * Checks the wording of held messages, the swipe rules and the shared decision store. The wording
 * and swipe cases are tables of inputs and expected results, run against pure functions. The last
 * test renders the resolution hook twice for one key and plays the service by calling the
 * callbacks that the hook hands to `send`.
 */
import { act, renderHook } from '@testing-library/react';
import { createIntl } from 'react-intl';
import { expect, it, vi } from 'vitest';
import { accessibility, createManualAccessibility } from '#app/platform';
import { CAUGHT_REASON } from '#app/pubsub';
import { TestProviders } from '#test/kit';
import { getVodeDerCaughtCategoryLabel } from './categories';
import { type HoldReason, vodeDerPromptText, vodeDerRejectedPromptText } from './prompts';
import { useVodeDerResolution } from './resolved-store';
import { dragOffset, releaseSwipe, type SwipeRow } from './swipe-rules';

/**
 * No translations are loaded, so each message falls back to its default English text; the empty
 * `onError` silences the report of that.
 */
const intl = createIntl({ locale: 'en', onError() {} });

// `constructor` stands for a key that exists on every plain object but is no category; it must
// read like a missing one.
it.each<[HoldReason, string | undefined, string]>([
  ['vodeder', 'swearing', 'Held for Swearing. Swipe to Allow or Deny.'],
  ['vodeder', 'constructor', 'Held for review. Swipe to Allow or Deny.'],
  ['vodeder', undefined, 'Held for review. Swipe to Allow or Deny.'],
  ['blockedterm', 'swearing', 'Held for channel blocked terms. Swipe to Allow or Deny.'],
  ['privateblockedterm', undefined, 'Held for channel blocked terms. Tap to view.'],
  ['baseline', 'racism', 'This message was held because it is in violation of our Community Guidelines.'],
])('vodeDerPromptText: %s, %s', (reason, category, text) => {
  expect(vodeDerPromptText(intl, category, reason)).toBe(text);
});

// The second row has a GraphQL name, which the chat-line reader doesn't know, so the general text
// appears. An unknown reason gets that text even with a known category.
it.each([
  [CAUGHT_REASON.vodeDer, 'racism', 'Held a message for reason: Race, ethnicity, or religion.'],
  [CAUGHT_REASON.vodeDer, 'RACE_ETHNICITY_OR_RELIGION', 'Message is being held for review.'],
  [CAUGHT_REASON.channelBlockedTerm, 'racism', 'Held a message for using channel blocked terms.'],
  [CAUGHT_REASON.baseline, 'racism', 'in violation of our Community Guidelines.'],
  ['NewReason', 'racism', 'Message is being held for review.'],
])('vodeDerRejectedPromptText: %s, %s', (caughtReason, category, text) => {
  expect(vodeDerRejectedPromptText(intl, { caughtReason, category })).toContain(text);
});

it('getVodeDerCaughtCategoryLabel reads both GraphQL vocabularies', () => {
  const labels = ['SEX_BASED_TERMS', 'PROFANITY', 'INVALID', ''].map((name) =>
    getVodeDerCaughtCategoryLabel(intl, name),
  );
  expect(labels).toEqual(['Sex-based terms', 'profanity', undefined, undefined]);
});

// At a width of 300, 149 leaves the side open and 150, half the row, acts. With `hasMore`, 189
// still only opens. A width of 0 never acts, and an open row dragged the other way closes without
// acting.
it.each<[Partial<SwipeRow>, number, string, string?]>([
  [{}, 30, 'none'],
  [{}, 40, 'leading'],
  [{}, -40, 'trailing'],
  [{}, 149, 'leading'],
  [{}, 150, 'none', 'allow'],
  [{}, -150, 'none', 'deny'],
  [{ hasMore: true }, 40, 'none'],
  [{ hasMore: true }, 189, 'leading'],
  [{ hasMore: true, width: 100 }, 100, 'none', 'allow'],
  [{ width: 200 }, 113, 'leading'],
  [{ width: 0 }, 500, 'leading'],
  [{ side: 'leading' }, -200, 'none'],
  [{ side: 'leading' }, 300, 'leading'],
  [{ side: 'trailing' }, 200, 'none'],
])('releaseSwipe: %o dragged by %i', (row, travel, side, action) => {
  // `toEqual` treats an undefined `action` like an absent one, so rows without a fourth entry
  // expect no action.
  expect(releaseSwipe({ side: 'none', width: 300, hasMore: false, ...row }, travel)).toEqual({
    side,
    action,
  });
});

it('dragOffset stops at the sides until the row is measured', () => {
  const row: SwipeRow = { side: 'none', width: 0, hasMore: true };
  // The leading limit is twice the trailing one, 152 against 76. Once the width is known, the row
  // may travel as far as 300.
  expect([dragOffset(row, 500), dragOffset(row, -500)]).toEqual([152, -76]);
  expect(dragOffset({ ...row, width: 300 }, -500)).toBe(-300);
});

it('useVodeDerResolution decides once across views, reopens on a refusal, and tells of a success', () => {
  const reader = createManualAccessibility();
  accessibility.install(reader);
  // One mock serves as both senders, so a single call proves that allow and deny didn't both go
  // out.
  const send = vi.fn<(done: (isTaken: boolean) => void) => void>();
  const view = () =>
    renderHook(() => useVodeDerResolution('held-1', send, send), { wrapper: TestProviders }).result;
  const [line, queue] = [view(), view()];
  // Both calls run before a new render, so the second must be stopped by the store and not by
  // stale hook state.
  act(() => {
    line.current.allow();
    queue.current.deny();
  });
  expect(send).toHaveBeenCalledOnce();
  expect(queue.current).toMatchObject({ resolved: true, action: 'allow' });
  // The last argument received is the hook's `done` callback; false plays a refusal.
  act(() => send.mock.lastCall?.[0](false));
  expect(line.current).toMatchObject({ resolved: false, action: undefined });
  expect(reader.announced).toEqual([]);
  act(() => queue.current.deny());
  act(() => send.mock.lastCall?.[0](true));
  expect(reader.announced).toEqual(['Denied']);
});
