/**
 * Sends a chat message before and after the channel enters slow mode, and logs the start of each
 * body posted to a `/gql` URL.
 */
export default async ({ page, service, record, wait }: any) => {
  page.on('request', (r: any) => { if (r.url().endsWith('/gql')) console.log('gql', r.postData()?.slice(0, 300)); });
  const field = page.getByPlaceholder('Say something');
  await field.fill('hello Grinny');
  await field.press('Enter');
  await wait(800);
  service.control('chat-mode', { channel: 'orla', command: 'slow', argument: '30' });
  await wait(500);
  await field.fill('and again');
  await field.press('Enter');
  await wait(1500);
};
