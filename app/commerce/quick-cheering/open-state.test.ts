// @vitest-environment node
import { expect, it, vi } from 'vitest';
import {
  armQuickCheeringReopen,
  closeQuickCheering,
  forgetSentCheer,
  getQuickCheerAddMessageText,
  getQuickCheeringOpenForTest,
  openQuickCheering,
  reopenQuickCheeringAfterStore,
  setQuickCheerAddMessageText,
  setQuickCheerPage,
  subscribeQuickCheerPage,
} from '.';

// Closing leaves both the text and the armed flag alone, and reopening clears the flag, so the
// second reopening does nothing.
it('reopenQuickCheeringAfterStore restores the sheet once; any other opening is fresh', () => {
  const pages: string[] = [];
  const unsubscribe = subscribeQuickCheerPage((page) => pages.push(page));
  openQuickCheering();
  setQuickCheerPage('message');
  // Setting the same page again must not notify, so `pages` holds 'message' once.
  setQuickCheerPage('message');
  setQuickCheerAddMessageText('well played');
  armQuickCheeringReopen();
  closeQuickCheering();
  reopenQuickCheeringAfterStore();
  expect([getQuickCheeringOpenForTest(), getQuickCheerAddMessageText()]).toEqual([true, 'well played']);
  closeQuickCheering();
  reopenQuickCheeringAfterStore();
  expect(getQuickCheeringOpenForTest()).toBe(false);
  openQuickCheering();
  // A fresh opening empties the text and returns to 'cheer', which the listener hears as a page
  // change.
  expect([getQuickCheerAddMessageText(), pages]).toEqual(['', ['message', 'cheer']]);
  unsubscribe();
});

// When nothing is left, the state goes back to its initial page and the listener gets 'cheer'.
// When text is left, only the text changes, so no page is reported.
it.each([
  ['Cheer100 gg', '', 'cheer'],
  ['Cheer100 gg ', '', 'cheer'],
  ['Cheer100 gg, what a run', ', what a run', undefined],
  ['Cheer100 what a run', 'what a run', undefined],
  ['hello there', 'hello there', undefined],
])('forgetSentCheer: of "%s", where "Cheer100 gg" was sent, "%s" is left', (written, left, openedPage) => {
  openQuickCheering();
  setQuickCheerPage('add-message');
  setQuickCheerAddMessageText(written);
  const onPage = vi.fn();
  // Subscribing after the page was set keeps that change out of the record.
  const unsubscribe = subscribeQuickCheerPage(onPage);
  forgetSentCheer('Cheer100 gg');
  unsubscribe();
  expect([getQuickCheerAddMessageText(), onPage.mock.lastCall?.[0]]).toEqual([left, openedPage]);
  expect(getQuickCheeringOpenForTest()).toBe(true);
});
