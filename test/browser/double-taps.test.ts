import type { Locator, Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withApp } from './app';

const app = withApp();

const say = (text: string) => app.service.control('chat-say', { channel: 'marlow', login: 'mira', text });

/** Opens marlow's chat as its moderator. */
async function openMarlow(): Promise<Page> {
  const page = await app.openAs('me', '/theatre/marlow');
  for (const topic of ['vodeder-queue', 'moderation-actions']) await app.waitForListener(topic);
  await expect.poll(() => app.service.control('chat-readers', { channel: 'marlow' })).toBe(1);
  return page;
}

/** Returns a function that taps where the element is now, whatever lies there by then. */
async function aimAt(element: Locator): Promise<() => Promise<void>> {
  await element.click({ trial: true });
  const { x, y, width, height } = (await element.boundingBox()) ?? expect.fail('nothing to aim at');
  return () => element.page().mouse.click(x + width / 2, y + height / 2);
}

/**
 * Will tap a menu's entry in the moment in which it says something else. In the page, to be as fast as a finger. Returns a
 * function that waits for the tap.
 */
async function tapOnceChanged(entry: Locator): Promise<() => Promise<void>> {
  const tap = await entry.evaluateHandle((element) => {
    const before = element.textContent;
    const tapped = (async () => {
      while (element.textContent === before) await new Promise(requestAnimationFrame);
      for (const type of ['mousedown', 'mouseup', 'click'])
        element.dispatchEvent(new MouseEvent(type, { bubbles: true, cancelable: true, view: window }));
    })();
    return { tapped };
  });
  return () => tap.evaluate(({ tapped }) => tapped);
}

it('Double taps: one on a held message decides about no other, also if a colleague is faster', async () => {
  const page = await openMarlow();
  for (const text of ['darn one', 'darn two', 'darn three']) say(text);
  await page
    .getByTestId('chat-vodeder-line')
    .last()
    .click({ position: { x: 20, y: 10 } });
  const row = (text: string) => page.getByTestId('vodeder-queue-row').filter({ hasText: text });
  const allow = (text: string) => row(text).getByRole('button', { name: 'Allow' });

  const tapFirst = await aimAt(allow('one'));
  await tapFirst();
  await row('one').getByText('Allowed').waitFor();
  await tapFirst();
  const tapSecond = await aimAt(allow('two'));
  app.service.control('held-decide', { channel: 'marlow', allow: false });
  await row('two').getByText('Denied').waitFor();
  await tapSecond();
  await allow('three').waitFor();
  const posted = page.getByTestId('chat-message').filter({ hasText: 'darn' });
  expect(await posted.allInnerTexts()).toEqual([expect.stringContaining('darn one')]);
});

it('Double taps: "Ban" doesn’t lift the ban of a colleague who was faster', async () => {
  const page = await openMarlow();
  say('good evening');
  const message = page.getByTestId('chat-message').filter({ hasText: 'good evening' });
  await message.hover({ position: { x: 370, y: 10 } });
  await page.mouse.down();
  await page.getByTestId('chat-message-menu').waitFor();
  await page.mouse.up();
  const entry = page.getByRole('menuitem', { name: 'Ban', exact: true });
  await entry.click({ trial: true });
  const tapped = await tapOnceChanged(entry);
  app.service.control('chat-ban', { channel: 'marlow', login: 'mira' });
  await tapped();
  // An entry that acts closes the menu.
  expect(await page.getByRole('menuitem', { name: 'Unban' }).isVisible()).toBe(true);
});

it('Double taps: one on "Leave" leaves the raid', async () => {
  const page = await app.openAs('mira', '/theatre/pax');
  await app.waitForListener('raid-v1');
  app.service.control('perform', { scene: 'raid', channel: 'pax', target: 'orla' });
  await page.getByLabel('Leave raid').dblclick({ delay: 60 });
  await page.getByLabel('Join raid').waitFor();
  expect(await page.getByLabel('Leave raid').count()).toBe(0);
});
