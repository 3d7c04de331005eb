/*
 * Exercises the chat beside or below the video: held messages, settings, replies, threads, shared
 * chats and badges. Each test signs in through openChat, which returns only once the service
 * counts the viewer as a reader, so that messages put in afterwards reach the page. The service
 * then plays the other side: it speaks, deletes, injects raw lines or changes roles.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { messageLine } from '../../service/chat/lines';
import { requireUser } from '../../service/world';
import { withApp } from './app';
import { responseTo } from './responses';
import { snackbar } from './snackbar';

const app = withApp();

/** Opens a channel as "me", and waits until it listens to its chat and to the topic. */
async function openChat(channel: string, topic: string): Promise<Page> {
  const page = await app.open(`/theatre/${channel}`);
  await page.getByTestId('composer-log-in').click();
  // The code has to be on show before the service can approve the login that belongs to it.
  await page.getByTestId('login-code').waitFor();
  app.service.control('approve-login', { login: 'me' });
  // Either form will do: the composer stays closed in a channel where something, such as its
  // rules, comes before writing.
  await page.getByTestId(/^composer-(closed|input)$/).waitFor();
  await app.waitForListener(topic);
  // Polled, because the chat connection is made separately from the topic and may come later.
  await expect.poll(() => app.service.control('chat-readers', { channel, login: 'me' })).toBe(1);
  return page;
}

it('Chat panel: keeps the chat settings over a reload, and hides held messages by role and filter', async () => {
  const page = await openChat('marlow', 'vodeder-queue');
  app.service.control('play', { event: 'message-held', channel: 'marlow' });
  const held = page.getByTestId('chat-message-list-container').getByText('laps');
  await held.waitFor();
  // The held message has to go and come back with the role alone, without a reload.
  const setModerator = (isModerator: boolean) =>
    app.service.control('chat-moderator', { channel: 'marlow', login: 'me', isModerator });
  setModerator(false);
  await held.waitFor({ state: 'detached' });
  setModerator(true);
  await held.waitFor();

  await page.getByTestId('chat-settings-button').click();
  // Waited for before the reload, so that the new page can't ask for the setting before it is
  // stored.
  const saved = responseTo(page, 'SetEmoteAnim');
  await page.getByTestId('chat-settings-emote-animations-toggle').click();
  await saved;
  await page.getByTestId('chat-settings-readable-colors-toggle').click();
  await page.getByTestId('chat-settings-held').click();
  await page.getByTestId('held-filters-showVodeDerActions-toggle').click();
  await held.waitFor({ state: 'detached' });

  await page.reload();
  await page.getByTestId('chat-settings-button').click();
  // Each switch was pressed once, so off means that the press was kept.
  for (const name of ['Animate emotes', 'Readable name colors']) {
    await page.getByRole('switch', { name, checked: false }).waitFor();
  }
});

it('Chat panel: a reply is kept back once its message is deleted, with its text', async () => {
  const page = await openChat('marlow', 'vodeder-queue');
  app.service.control('chat-say', { channel: 'marlow', login: 'mira', text: 'my address is 5 Elm' });
  await page.getByTestId('chat-message').getByText('Mira').click();
  await page.getByTestId('chat-viewer-card-message-reply').click();
  await page.getByTestId('composer-input').fill('thanks');
  app.service.control('chat-delete', { channel: 'marlow' });
  const banner = page.getByTestId('reply-banner');
  await banner.getByText('message deleted by a moderator.').waitFor();
  await page.keyboard.press('Enter');
  await snackbar(page, /The message that you reply to was deleted/).waitFor();
  // The refused reply leaves its text in the field, so the viewer can still send or change it.
  expect(await page.getByTestId('composer-input').inputValue()).toBe('thanks');
});

it('Chat panel: a long thread opens at the message that the viewer answers, and keeps it above the keyboard', async () => {
  const page = await openChat('marlow', 'vodeder-queue');
  const { world } = app.service.context;
  const [mira, marlow] = [requireUser(world, 'mira'), requireUser(world, 'marlow')];
  const lines = Array.from({ length: 21 }, (_, index) =>
    messageLine(world, mira, marlow, `line ${index}`, {
      id: `line-${index}`,
      'reply-parent-msg-id': index ? 'line-0' : undefined,
    }),
  );
  app.service.control('chat-inject', { channel: 'marlow', lines: lines.slice(0, 20) });
  await page.getByTestId('chat-message').filter({ hasText: 'line 19' }).getByText('Replying to').click();
  const answered = page.getByTestId('chat-thread-reply-highlight').getByText('line 19');
  // Asks which element is on top at a point just inside the message's left edge, halfway down.
  // Outside the viewport that is null, and under a cover it is another element, so both count as
  // not in view.
  const isInView = () =>
    answered.evaluate((element) => {
      const { left, top, height } = element.getBoundingClientRect();
      return element.contains(document.elementFromPoint(left + 1, top + height / 2));
    });
  await expect.poll(isInView).toBe(true);
  // As much as a keyboard takes.
  await page.setViewportSize({ width: 390, height: 564 });
  // The message has to be brought back into view after the panel shrinks.
  await expect.poll(isInView).toBe(true);

  // Whoever scrolls on without a drag stays there when somebody else answers.
  await answered.hover();
  // The wheel acts on what lies under the pointer, hence the hover before it. A negative distance
  // scrolls up, to earlier messages.
  await page.mouse.wheel(0, -400);
  await expect.poll(isInView).toBe(false);
  app.service.control('chat-inject', { channel: 'marlow', lines: lines.slice(20) });
  await page.getByTestId('chat-thread-reply').getByText('line 20').waitFor();
  // Leaves time for an unwanted jump to the new answer. Polling for false would succeed at once
  // and prove nothing.
  await page.waitForTimeout(200);
  expect(await isInView()).toBe(false);
});

it('Chat panel: shows a shared chat in the transcript and in the column’s header', async () => {
  const page = await openChat('orla', 'shared-chat-session');
  await page.setViewportSize({ width: 844, height: 390 });
  const header = page.getByTestId('chat-column-header');
  // Matched exactly, since "SHARED CHAT" contains the same word.
  await header.getByText('CHAT', { exact: true }).waitFor();
  app.service.control('shared-chat-start', { channel: 'orla', guest: 'juniper' });
  app.service.control('shared-chat-join', { channel: 'orla', guest: 'tamsin' });
  await page.getByText(/Tamsin.* Joined the Shared Chat!/).waitFor();
  await header.getByText('SHARED CHAT').waitFor();
  await page.getByTestId('chat-shared-chat-identifiers').first().waitFor();
  app.service.control('shared-chat-end', { channel: 'orla' });
  await header.getByText('CHAT', { exact: true }).waitFor();
});

it('Chat panel: puts a new moderator’s badge on their local echo', async () => {
  const page = await openChat('orla', 'moderation-actions');
  // Without a response the lines can only be local echoes.
  app.service.control('next-answer', { operation: 'SendChatMessage', delay: 60_000, times: 50 });
  // Matches every copy sent so far, because each poll below sends one more.
  const lines = page.getByTestId('chat-message').filter({ hasText: 'on duty' });
  async function countBadgesAfterSending(): Promise<number> {
    // Closed until the viewer is known as a moderator, who needn't accept the channel's rules.
    await page.getByTestId('composer-input').fill('on duty');
    await page.keyboard.press('Enter');
    // Counts without waiting. A badge that isn't there yet gives 0, and the next poll sends and
    // counts again.
    return lines.getByAltText(/moderator/i).count();
  }
  app.service.control('chat-moderator', { channel: 'orla', login: 'me' });
  // A busy page renders a new badge late.
  await expect.poll(countBadgesAfterSending, { interval: 1000 }).toBeGreaterThan(0);
});
