/*
 * Drives the theatre's chat composer in a browser against a service that the tests steer, and
 * checks what becomes of a message and its draft when sending works, is refused, loses its
 * response or needs a new login. A test sets the scene through `app.service.control`, acts on the
 * page, then reads two things: the composer's value, which tells whether the draft was kept, and
 * the transcript, which tells what was delivered. Sending needs a login and accepted rules, so the
 * tests that send go through `signIn` first.
 */
import { EventEmitter, once } from 'node:events';
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withApp } from './app';
import { openComposer } from './composer';
import { responseTo } from './responses';

const app = withApp();

/**
 * A locator looks the element up anew at each read, so a poll on this follows the transcript as
 * messages arrive.
 */
const lastMessage = (page: Page) => page.getByTestId('chat-message').last();

/**
 * `fill` replaces any draft and leaves the field focused, so that Enter reaches it. This returns
 * after the key press, not after the sending, so callers wait for the outcome themselves.
 */
async function say(page: Page, text: string): Promise<void> {
  await page.getByTestId('composer-input').fill(text);
  await page.keyboard.press('Enter');
}

/** Logs in from the theatre, and accepts the chat rules, which come before a first message. */
async function signIn(page: Page, login: string): Promise<void> {
  await page.getByTestId('composer-log-in').click();
  await page.getByTestId('login-code').waitFor();
  // The code has to be on screen first, so that there is a login for the service to approve.
  app.service.control('approve-login', { login });
  await openComposer(page);
  // Chat has to be read under the new login before a test goes on, or what it does next could come
  // too early for this reader.
  await expect.poll(() => app.service.control('chat-readers', { channel: 'orla', login })).toBe(1);
}

it('Chat: lets a viewer sign in and chat: the message shows at once, and for everybody else', async () => {
  const [me, guest] = [await app.open('/theatre/orla'), await app.open('/theatre/orla')];
  // Both pages must be reading by now, or the guest could miss the message that it is later
  // expected to show.
  await expect.poll(() => app.service.control('chat-readers', { channel: 'orla' })).toBe(2);
  await signIn(me, 'me');
  // Hold the request: the local echo must not wait for its response.
  const steps = new EventEmitter();
  // A promise stays resolved, so this holds back only sends made before the event. The later 'not
  // this one' passes straight through.
  const echoed = once(steps, 'echoed');
  await me.route('**/gql', async (route) => {
    if (route.request().postData()?.includes('"SendChatMessage"')) await echoed;
    await route.continue();
  });
  await say(me, 'hello Grinny');
  await expect.poll(() => lastMessage(me).textContent()).toContain('Me: hello');
  expect(await me.getByTestId('composer-input').inputValue()).toBe('');
  // The request is still held, so the line that the sender sees can only be the local echo.
  expect(await guest.getByText('hello').count()).toBe(0);
  steps.emit('echoed');
  await expect.poll(() => lastMessage(guest).textContent()).toContain('Me: hello');
  // The delivered message has to replace the echo. Two matches would mean that the sender sees
  // both.
  expect(await me.getByText('hello', { exact: false }).count()).toBe(1);
  await guest.getByAltText('Grinny').click();
  await guest.getByTestId('emote-card').getByText('Vexora Global Emote').waitFor();

  // A refusal comes as an ordinary answer with a reason and no message, so the app has to read the
  // body to know that it must give the draft back.
  const data = { sendChatMessage: { dropReason: 'MSG_REJECTED', message: null } };
  app.service.control('next-answer', { operation: 'SendChatMessage', data });
  await say(me, 'not this one');
  await me.getByText('Your message was not sent.').waitFor();
  await expect.poll(() => me.getByTestId('composer-input').inputValue()).toBe('not this one');
  expect(await guest.getByText('not this one').count()).toBe(0);
});

it('Chat: says why the viewer can’t write, and when they can again', async () => {
  const page = await app.open('/theatre/orla');
  await signIn(page, 'noor');
  app.service.control('chat-mode', { channel: 'orla', command: 'slow', argument: '30' });
  await page.getByText('This room is now in slow mode', { exact: false }).waitFor();
  // The wait is set up before the sending, so that a quick response isn't missed. 'one' has to be
  // answered before 'two' runs into the 30 seconds.
  const answered = responseTo(page, '"SendChatMessage"');
  await say(page, 'one');
  await answered;
  await say(page, 'two');
  await page.getByText('Users may send messages every 30 seconds').waitFor();
  await expect.poll(() => page.getByTestId('composer-input').inputValue()).toBe('two');
  app.service.control('chat-mode', { channel: 'orla', command: 'slowoff' });
  await page.getByTestId('chat-restriction').waitFor({ state: 'detached' });
  // Nothing is typed again: what goes out is the draft that was kept during the restriction.
  await page.getByTestId('composer-send').click();
  await expect.poll(() => lastMessage(page).textContent()).toContain('two');
});

it('Chat: treats a message as sent when only its response is lost', async () => {
  const page = await app.open('/theatre/orla');
  await signIn(page, 'mira');
  app.service.control('next-answer', { operation: 'SendChatMessage', after: true, delay: 300 });
  const isCut = page.waitForEvent('requestfailed', (request) => request.url().endsWith('/gql'));
  await say(page, 'only once');
  await isCut;
  // Another viewer's line serves as a marker. Once it shows, chat has gone on after the cut
  // request, and the empty field and single copy below mean more than that nothing has happened
  // yet.
  app.service.control('chat-say', { channel: 'orla', login: 'ada', text: 'heard you' });
  await page.getByText('heard you').waitFor();
  expect(await page.getByTestId('composer-input').inputValue()).toBe('');
  expect(await page.getByText('only once').count()).toBe(1);
});

it('Chat: offers the login after a 401, and keeps the draft through it', async () => {
  const page = await app.open('/theatre/orla');
  await signIn(page, 'noor');
  app.service.control('next-answer', {
    operation: 'SendChatMessage',
    status: 401,
    times: 2,
    error: 'unauthorized',
  });
  await say(page, 'still here');
  await expect.poll(() => page.getByTestId('composer-input').inputValue()).toBe('still here');
  await page.getByTestId('composer-send').click();
  await page.getByTestId('login-code').waitFor();
  app.service.control('approve-login', { login: 'noor' });
  await page.getByTestId('login-code').waitFor({ state: 'detached' });
  await expect.poll(() => page.getByTestId('composer-input').inputValue()).toBe('still here');
});

it('Chat: a tap on the first line of a longer draft goes on where the viewer had left it', async () => {
  const page = await app.openAs('ada', '/theatre/orla', 'tablet');
  const input = page.getByTestId('composer-input');
  await input.fill('Which brush is that, the flat one? Or');
  await input.blur();
  // The field itself has the text, too. Forced, the click goes to whatever takes it at that place.
  await page.getByText('Which brush is that').nth(1).click({ force: true });
  // Keys go to whatever has the focus, so typing before the field has it would lose letters.
  await page.locator('[data-testid=composer-input]:focus').waitFor();
  await page.keyboard.type(' the round one?');
  // A caret set where the tap landed would have put the new words into the first line instead of
  // after 'Or'.
  expect(await input.inputValue()).toBe('Which brush is that, the flat one? Or the round one?');
});
