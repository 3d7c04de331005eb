import type { Locator, Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withApp } from './app';

const app = withApp();

/** A place whose view ends with the viewer's login. */
interface Place {
  login: string;
  path: string;
  /** What covers the place at first. */
  introduction?: string;
  /** Opens the place and returns its text field. */
  open(page: Page): Promise<Locator>;
  send(page: Page, field: Locator): Promise<void>;
  /** The mutation that sends the text. */
  mutation: string;
  /** Asks for the login, as a signed-out viewer can from there. */
  logIn(page: Page): Promise<void>;
}

const CLIP = 'the-apple-incident-90051';

const PLACES: Record<string, Place> = {
  "a clip's comment": {
    login: 'me',
    path: `/?surface=VexoraRN&tab=clips&clipSlug=${CLIP}`,
    async open(page) {
      const field = page.getByTestId('clip-comments-input');
      // The feed shows the same clip after the login, and the comments can still be open.
      if (!(await field.isVisible())) await page.getByTestId(`feed-clip-comments-${CLIP}`).click();
      return field;
    },
    send: (_page, field) => field.press('Enter'),
    mutation: 'CreateClipComment',
    async logIn(page) {
      await page.getByText('Log in again to post your comment.').first().waitFor();
      await page.getByTestId(`feed-clip-comments-${CLIP}`).click();
      await page.getByTestId('clip-comments-input-locked').click();
    },
  },
  "a recap's title": {
    login: 'orla',
    path: '/recaps/900',
    introduction: 'Dismiss introduction',
    async open(page) {
      // While the recap loads, the same button closes the editor.
      await page.getByRole('button', { name: 'Done editing recap' }).click();
      return page.getByTestId('recaps-curation-title');
    },
    send: (page) => page.getByTestId('recaps-curation-save').click(),
    mutation: 'UpdateRecap',
    logIn: (page) => page.getByTestId('recaps-curation-log-in').click(),
  },
  'an unban request': {
    login: 'me',
    path: '/theatre/captain_mundane',
    async open(page) {
      await page.getByRole('button', { name: 'Request Unban' }).click();
      return page.getByTestId('unban-request-form-reason');
    },
    send: (page) => page.getByRole('button', { name: 'Submit' }).click(),
    mutation: 'CreateUnbanRequest',
    logIn: (page) => page.getByTestId('composer-log-in').click(),
  },
};

it.each(Object.entries(PLACES))('A refused login: %s waits for its author', async (_, place) => {
  app.service.control('set-flags', { 'pemmaro-clip-comments': true });
  app.service.control('recaps', {});
  const page = await app.openAs(place.login, place.path);
  if (place.introduction) await page.getByLabel(place.introduction).click();
  const field = await place.open(page);
  await field.fill('half a thought');
  app.service.control('next-answer', {
    operation: place.mutation,
    status: 401,
    times: 2,
    error: 'unauthorized',
  });
  await place.send(page, field);
  await place.logIn(page);
  await page.getByTestId('login-code').waitFor();
  app.service.control('approve-login', { login: place.login });
  await page.getByTestId('login-code').waitFor({ state: 'detached' });
  const again = await place.open(page);
  await expect.poll(() => again.inputValue()).toBe('half a thought');
});
