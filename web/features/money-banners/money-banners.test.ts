/*
 * Tests how a banner is chosen, stored and dismissed, through the public exports and the page's
 * real storage helpers. The cases either let the hook ask the mocked service or hand it stored
 * statuses, then check the winner and what storage holds. Storage is cleared after each test,
 * since a leftover dismissal would hide a banner in the next one.
 */
import { renderHook, waitFor } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { getGraphQLClient, pageStorage } from '#web/platform';
import { loadPageWith, PageProviders, setUpPage } from '../../platform/testing';
import {
  type CampaignStatuses,
  dismissMoneyBannerLocally,
  readExtendedDismissals,
  readMoneyBannerStatuses,
  reconcileMoneyBannerStatuses,
  saveMoneyBannerStatuses,
  useMoneyBannerSelection,
} from '.';

setUpPage();
afterEach(() => localStorage.clear());

const HOUR_MS = 3_600_000;
/**
 * "constructor" is a name that plain objects inherit, so it shows whether lookups check for own
 * properties.
 */
const IDS = ['nimbo-trial', 'gift-week', 'constructor'];
const CONFIGS = { 'nimbo-trial': {}, 'gift-week': { title: 'Gift week' } };

/**
 * Without `stored` the hook queries the service; with it the query is skipped.
 */
const select = (stored?: CampaignStatuses) =>
  renderHook(() => useMoneyBannerSelection('chat', 'top', IDS, CONFIGS, stored), { wrapper: PageProviders });

const enrolled = (rest = {}) => ({ status: 'enrolled' as const, page: ['chat'], position: 'top', ...rest });

it("useMoneyBannerSelection stores the service's response once, so a render doesn't undo a dismissal", async () => {
  const { result, rerender } = select();
  await waitFor(() => expect(readMoneyBannerStatuses()).not.toBeNull());
  expect(result.current).toMatchObject({ campaignID: 'gift-week', title: 'Gift week' });
  expect(result.current?.metaData?.get('discount')).toBe('25%');

  dismissMoneyBannerLocally('gift-week');
  rerender();
  // The statuses follow the order of `IDS`. A second save of the response would have turned
  // "gift-week" back to enrolled; "constructor" is unenrolled because the response doesn't list
  // it.
  expect(Object.values(reconcileMoneyBannerStatuses(IDS) ?? {}).map(({ status }) => status)).toEqual([
    'enrolled',
    'unenrolled',
    'unenrolled',
  ]);
});

it('useMoneyBannerSelection stores nothing for a visitor, who would see no banner after signing in', async () => {
  loadPageWith({});
  select();
  const [query] = getGraphQLClient().getObservableQueries();
  // Storage is empty from the start, so the check below means something only after the response
  // has arrived.
  await waitFor(() => expect(query?.getCurrentResult().loading).toBe(false));
  expect(readMoneyBannerStatuses()).toBeNull();
});

// The lowest number wins, and a missing priority counts as 100. So the first case is a tie, which
// the stable sort leaves in order, and in the second 100 beats 101. The last case has a matching
// place but no configuration of its own.
it.each<[string, CampaignStatuses, string | undefined]>([
  [
    'the first of equals',
    { 'nimbo-trial': enrolled(), 'gift-week': enrolled({ priority: 100 }) },
    'nimbo-trial',
  ],
  [
    'a missing priority over 101',
    { 'nimbo-trial': enrolled({ priority: 101 }), 'gift-week': enrolled() },
    'gift-week',
  ],
  [
    'none of another place',
    { 'nimbo-trial': enrolled({ page: ['feed'] }), 'gift-week': enrolled({ position: 'side' }) },
    undefined,
  ],
  ['none without a configuration', { constructor: enrolled() }, undefined],
])('useMoneyBannerSelection picks %s', (_name, stored, campaignID) => {
  expect(select(stored).result.current?.campaignID).toBe(campaignID);
});

it('dismissMoneyBannerLocally keeps an extended dismissal until its deadline, whatever follows', () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const stored = { 'gift-week': enrolled() };
  dismissMoneyBannerLocally('gift-week', 48 * HOUR_MS);
  // After 25 hours the cached statuses, which last 24, are gone, while the 48-hour dismissal is
  // still running.
  vi.advanceTimersByTime(25 * HOUR_MS);
  expect(readMoneyBannerStatuses()).toBeNull();

  // A second dismissal rewrites the extended entry and must carry the earlier deadline along.
  dismissMoneyBannerLocally('nimbo-trial');
  expect(select(stored).result.current).toBeNull();
  // 25 and 23 hours reach the deadline exactly. A dismissal counts only while its deadline lies
  // ahead, so the banner returns, and reading removes the stored entry.
  vi.advanceTimersByTime(23 * HOUR_MS);
  expect(select(stored).result.current?.campaignID).toBe('gift-week');
  expect(localStorage.getItem('money-banners-extended-dismissal')).toBeNull();
});

it('reconcileMoneyBannerStatuses prunes other campaigns, and gives up on a missing one', () => {
  saveMoneyBannerStatuses({ a: enrolled(), b: enrolled() });
  // A missing campaign returns null before any pruning, so `b` is still stored for the next call
  // to remove.
  expect(reconcileMoneyBannerStatuses(['a', 'constructor'])).toBeNull();
  expect(reconcileMoneyBannerStatuses(['a'])).toEqual({ a: enrolled() });
  expect(readMoneyBannerStatuses()).toEqual({ a: enrolled() });
});

// Three depths of junk: no object at all, an entry that is no object, and an entry with a valid
// status but a `page` that is no array.
it.each([['text'], [{ a: null }], [{ a: { status: 'enrolled', page: 5 } }]])(
  'readMoneyBannerStatuses: stored junk %j reads as nothing',
  (junk) => {
    pageStorage.set('money-banners-status', junk);
    pageStorage.set('money-banners-extended-dismissal', junk);
    expect([readMoneyBannerStatuses(), readExtendedDismissals()]).toEqual([null, null]);
  },
);
