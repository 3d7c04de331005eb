import type { Locator, Page } from 'playwright-core';
import { expect } from 'vitest';

/** Finds a snackbar by its text. A search of the whole page would also find the screen reader's live region. */
export const snackbar = (page: Page, text: string | RegExp): Locator =>
  page.getByTestId(/^snack-\d+$/).getByText(text);

/** Waits until a snackbar with this text shows, and nothing covers a part of it. */
export const waitToRead = (page: Page, text: string | RegExp): Promise<void> =>
  expect
    .poll(() =>
      snackbar(page, text).evaluateAll((texts) =>
        texts.some((text) => {
          const { left, right, top, bottom } = text.getBoundingClientRect();
          const corners = [left + 1, right - 1].flatMap((x) =>
            [top + 1, bottom - 1].map((y) => [x, y] as const),
          );
          return corners.every(([x, y]) => text.contains(document.elementFromPoint(x, y)));
        }),
      ),
    )
    .toBe(true);
