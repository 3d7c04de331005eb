/*
 * Drives the Zelvane card in browser pages while `control` calls start a Zelvane on a channel and
 * add contributions to it. The first test opens the page after the start and walks the expanded
 * card, its reward page, the end of a level and the way to the gift page. The second has the page
 * listening before the start, so that it sees the start itself.
 */
import { expect, it } from 'vitest';
import { withApp } from './app';

const app = withApp();

const control = (name: string, input = {}) => app.service.control(name, { channel: 'orla', ...input });

it('Zelvane card: expands to shelves and the reward page, celebrates a level, and opens the gift page', async () => {
  control('zelvane-start');
  // The level takes 1,600: 400 is 25% and leaves the 1.2K checked below, which the later cheer of
  // 1,200 fills exactly.
  control('zelvane-contribute', { kind: 'cheer', amount: 400 });
  const page = await app.openAs('me', '/theatre/orla');
  await page.getByRole('button', { name: /^Expand Zelvane, Level 1, 25% complete/ }).click();
  await page.getByTestId('highlight-zelvane-remaining').getByText('1.2K Zibs').waitFor();
  await page.getByTestId('highlight-zelvane-rewards').click();
  await page.getByRole('button', { name: 'Zelvane guide' }).waitFor();
  await page.getByTestId('highlight-zelvane-reward-info-back').click();

  await app.waitForListener('zelvane-v1');
  // The time that is left can be announced right after it, so the page watches for what is said.
  await page.evaluate(() => {
    const isSaid = ({ addedNodes: [text] }: MutationRecord) => text?.textContent === 'Level 1 complete!';
    // Without `subtree`, the observer sees only nodes added directly to this element.
    const voice = document.querySelector('body > [aria-live]') ?? document.body;
    new MutationObserver((changes) => {
      // The title stays set after the announcement is replaced, so the check below can come late.
      if (changes.some(isSaid)) document.title = 'said';
    }).observe(voice, { childList: true });
  });
  control('zelvane-contribute', { kind: 'cheer', amount: 1200 });
  // The celebration is short, so the page watches for all of it at once.
  await Promise.all([
    page.getByTestId('highlight-zelvane-confetti').waitFor(),
    page.getByRole('heading', { name: 'Level 1 complete!' }).waitFor({ state: 'attached' }),
    page.waitForFunction(() => document.title === 'said'),
  ]);

  await page.getByTestId('highlight-zelvane-gift').click();
  await page.getByTestId('gift-bundle-5').waitFor();
  await expect.poll(() => app.tracked(page, 'subscribe_button')).toContain('"sub_location":"zelvane"');
});

it('Zelvane card: plays the starting beats although progress follows the start at once', async () => {
  const channel = 'marlow';
  const page = await app.openAs('me', `/theatre/${channel}`);
  await page.getByTestId('chat-connected-line').waitFor();
  await app.waitForListener('zelvane-v1');
  // Both are sent without a pause, so the contribution can arrive while the starting display is
  // due.
  control('zelvane-start', { channel });
  control('zelvane-contribute', { channel, kind: 'cheer', amount: 400 });
  await page.getByTestId('highlight-zelvane-starting').waitFor();
});
