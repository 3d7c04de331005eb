import type { Locator, Page } from 'playwright-core';

/** Finds a snackbar by its text. A search of the whole page would also find the screen reader's live region. */
export const snackbar = (page: Page, text: string | RegExp): Locator =>
  page.getByTestId(/^snack-\d+$/).getByText(text);
