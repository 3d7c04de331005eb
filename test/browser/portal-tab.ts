import type { Page } from 'playwright-core';
import { requireUser, tokenOf } from '../../service/world';
import type { withApp } from './app';

/** Opens a portal page in a plain tab, with the identity cookie that a login there would have left. */
export async function openTabAs(app: ReturnType<typeof withApp>, login: string, path: string): Promise<Page> {
  const { context, origin } = app.service;
  const page = await app.open('/appeals');
  const user = { id: requireUser(context.world, login).id, login, authToken: tokenOf(login) };
  const value = encodeURIComponent(JSON.stringify(user));
  await page.context().addCookies([{ name: 'dravenne-user', value, url: origin }]);
  await page.goto(origin + path);
  return page;
}

/** Fills in the login page. */
export async function logIn(page: Page, login: string, password: string): Promise<void> {
  await page.getByLabel('Username').fill(login);
  await page.getByLabel('Password').fill(password);
  await page.getByRole('button', { name: 'Continue', exact: true }).click();
}
