/*
 * Tests the comment sheet of one clip: retrying failed loads, getting a comment back after a
 * closed verification, and keeping a reply attached to its thread. `openComments` opens the feed
 * at the clip and then its sheet. Failures and challenges are planned by operation name, so each
 * has to be set before the step that sends that operation.
 */
import type { Page } from 'playwright-core';
import { beforeEach, expect, it } from 'vitest';
import { withApp } from './app';
import { failUntilRetried } from './responses';
import { snackbar } from './snackbar';

const app = withApp();
const SLUG = 'the-apple-incident-90051';

// A challenge that one test has required must not meet the comments that the next test sends.
beforeEach(async () => {
  await app.service.control('set-flags', { 'pemmaro-clip-comments': true });
  await app.service.control('forget-challenges');
});

async function openComments(): Promise<Page> {
  const page = await app.openAs('me', `/?tab=clips&clipSlug=${SLUG}`);
  await page.getByTestId(`feed-clip-comments-${SLUG}`).click();
  return page;
}

/** Scrolls to the end of the comments until a row there has this text. */
async function scrollTo(page: Page, text: string) {
  const list = page.getByTestId('clip-comments-list');
  // Wheel events go to whatever lies under the mouse, so it has to be over the list first.
  await list.hover();
  await expect
    .poll(async () => {
      // Each poll scrolls another 2000 pixels before it counts, so rows that load on the way down
      // are reached too.
      await page.mouse.wheel(0, 2000);
      return list.getByText(text).count();
    })
    .toBeGreaterThan(0);
}

it('Clip comments: a failed first page, thread and later page can each be tried again', async () => {
  failUntilRetried(app, 'ClipCommentsQuery');
  const page = await openComments();
  await page.getByTestId('clip-comments-error-retry').click();

  failUntilRetried(app, 'ClipCommentRepliesQuery');
  await page.getByText('View 1 reply').click();
  await page.getByText('Try again').click();
  await page.getByText('We do not speak of it').waitFor();

  // Later pages use the same operation as the first one. Planned only now, the failure hits a
  // later page.
  failUntilRetried(app, 'ClipCommentsQuery');
  await scrollTo(page, "Couldn't load more comments.");
  await page.getByText('Try again').click();
  await scrollTo(page, '12h ago');
});

it('Clip comments: a comment whose verification is closed returns to its author without a message', async () => {
  const page = await openComments();
  await page.getByTestId('clip-comments-list').waitFor();
  await app.service.control('require-challenge', { operation: 'CreateClipComment' });
  const input = page.getByTestId('clip-comments-input');
  await input.fill('What a lap');
  await input.press('Enter');
  await page.getByTestId('challenge-gates-close').click();
  await expect.poll(() => input.inputValue()).toBe('What a lap');
  // The pattern matches any text at all, so a message of whatever wording would fail this.
  expect(await snackbar(page, /./).count()).toBe(0);
});

it('Clip comments: a reply stays a reply after a refusal and after closing the sheet', async () => {
  const page = await openComments();
  const input = page.getByTestId('clip-comments-input');
  await page.getByTestId(/-hearted-reply$/).click();
  // This answers a reply, yet the request below names the comment ending in `-hearted` as its
  // parent. Threads are one level deep, and the mention tells who is being answered.
  await page.getByTestId(/-answer-reply$/).click();
  await input.fill('see www.apples.example');
  await input.press('Enter');
  await expect.poll(() => input.inputValue()).toBe('see www.apples.example');
  await snackbar(page, /Links are not allowed/).waitFor();

  await page.getByTestId('clip-comments-header-close').click();
  await input.waitFor({ state: 'hidden' });
  await page.getByTestId(`feed-clip-comments-${SLUG}`).click();
  await input.fill('never mind');
  // The wait starts before the key press, or the request could go out unnoticed.
  const [request] = await Promise.all([
    page.waitForRequest((sent) => sent.postData()?.includes('never mind') === true),
    input.press('Enter'),
  ]);
  // Only "never mind" was typed, so the mention in the body is added on sending.
  expect(request.postData()).toMatch(/"body":"@orla never mind".*"parentCommentID":"[^"]+-hearted"/i);
  await page.getByText('@orla never mind').waitFor();
});
