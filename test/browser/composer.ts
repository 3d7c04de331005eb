import type { Locator, Page } from 'playwright-core';

/** Waits until a channel's chat has connected. Before that, a text stays in its field. */
export const waitForChat = (page: Page, login: string): Promise<void> =>
  page.getByText(`Welcome to ${login}'s chat room`).first().waitFor();

/** Accepts the chat rules. Until their sheet has closed, it keeps the focus and takes each key. */
export async function acceptChatRules(page: Page): Promise<void> {
  await page.getByTestId('chat-rules-accept').click();
  await page.getByTestId('chat-rules').waitFor({ state: 'detached' });
}

/** Opens the text field of a viewer who must accept the chat rules first, and returns it. */
export async function openComposer(page: Page): Promise<Locator> {
  await page.getByTestId('composer-closed').click();
  await acceptChatRules(page);
  // It takes the focus by itself.
  await page.locator('[data-testid=composer-input]:focus').waitFor();
  return page.getByTestId('composer-input');
}
