// @vitest-environment node
import { expect, it } from 'vitest';
import {
  armQuickCheeringReopen,
  closeQuickCheering,
  getQuickCheerAddMessageText,
  getQuickCheeringOpenForTest,
  openQuickCheering,
  reopenQuickCheeringAfterStore,
  setQuickCheerAddMessageText,
  setQuickCheerPage,
  subscribeQuickCheerPage,
} from '.';

it('reopenQuickCheeringAfterStore restores the sheet once; any other opening is fresh', () => {
  const pages: string[] = [];
  const unsubscribe = subscribeQuickCheerPage((page) => pages.push(page));
  openQuickCheering();
  setQuickCheerPage('message');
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
  expect([getQuickCheerAddMessageText(), pages]).toEqual(['', ['message', 'cheer']]);
  unsubscribe();
});
