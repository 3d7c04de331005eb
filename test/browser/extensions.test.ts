/*
 * Opens an extension's web view inside a theatre and tests both sides of its messages. In the
 * first test the extension asks for things and the page around it confirms them. In the second,
 * another document takes the extension's place in the frame and must get no answer. Both go
 * through openExtensions, which waits until the extension itself has drawn its heading.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withApp } from './app';
import { expectNoFindings } from './findings';
import { webViewPageIn } from './web-view-page';

const app = withApp();

async function openExtensions(page: Page) {
  await page.getByTestId('extensions-entry-button').click();
  const frame = await webViewPageIn(page.getByTestId('extensions-pager-view'));
  await frame.getByRole('heading', { name: 'Lap Counter' }).waitFor();
  return frame;
}

it('answers an extension’s prompts, and keeps a shared identity', async () => {
  const page = await app.openAs('me', '/theatre/orla');
  // Reassigned after the reload, since the frame of the old document is gone by then. The helper
  // below reads the variable at each call.
  let frame = await openExtensions(page);
  await frame.getByText(/videoResolution: \d+x\d+/).waitFor();
  // The button is in the extension's frame, but its confirmation is on the page around it, so the
  // two clicks need different roots.
  const ask = async (button: string, prompt: string) => {
    await frame.getByRole('button', { name: button, exact: true }).click();
    await page.getByTestId(`extensions-prompts-${prompt}-confirm`).click();
  };
  await ask('Use Zibs', 'zibs');
  await page
    .getByText(/^Success! Your Zibs balance is now/)
    .first()
    .waitFor();
  await ask('Follow', 'follow');
  await frame.getByText('"didFollow":true').waitFor();
  await expect.poll(() => app.tracked(page, 'follow')).toContain('"src":"extension"');
  await ask('Identity', 'identity');
  await frame.getByText('known as me').waitFor();

  await page.reload();
  frame = await openExtensions(page);
  await frame.getByText('known as me').waitFor();
  await page.getByTestId('extensions-manage-button').click();
  await expectNoFindings(page);
  await page.getByText('Stop sharing my identity').click();
  // The same button leads back from the settings to the extension, which must then have heard of
  // the change.
  await page.getByTestId('extensions-manage-button').click();
  await frame.getByText('identity not shared').waitFor();
  await frame.getByRole('button', { name: 'Minimise' }).click();
  await page.getByTestId('extensions-sheet').waitFor({ state: 'detached' });

  await app.waitForListener('extension-chat');
  app.service.control('play', { event: 'extension-message', channel: 'orla' });
  await page.getByText('Lap 12 of 40').first().waitFor();
});

it('gives no token to a document that an extension navigates to by script, and doesn’t listen to it', async () => {
  const page = await app.open('/theatre/orla');
  const heard: string[] = [];
  page.on('console', (message) => message.text().startsWith('heard') && heard.push(message.text()));
  // Offers a port in a greeting, then asks to be minimised, once through the window and once
  // through the port. It logs whatever it is sent, so an answer of any kind would end up in the
  // list above.
  const body = `<script>
    const { port1, port2 } = new MessageChannel();
    onmessage = port1.onmessage = ({ data }) => console.log('heard ' + JSON.stringify(data));
    const minimise = { type: 'message', data: '{"action":"onMinimize"}' };
    parent.postMessage({ webView: { type: 'greeting', status: 200 } }, '*', [port2]);
    parent.postMessage({ webView: minimise }, '*');
    port1.postMessage(minimise);
  </script>`;
  await page.route('https://elsewhere.example/', (route) =>
    route.fulfill({ contentType: 'text/html', body }),
  );
  const frame = await openExtensions(page);
  await frame.locator('body').evaluate(() => location.replace('https://elsewhere.example/'));
  // This button belongs to the sheet, so the click also shows that neither request has minimised
  // it.
  await page.getByTestId('extensions-pager-view-failed').getByRole('button').click();
  await frame.getByRole('heading', { name: 'Lap Counter' }).waitFor();
  // Checked last, so it covers the whole time in which the other document was there.
  expect(heard).toEqual([]);
});
