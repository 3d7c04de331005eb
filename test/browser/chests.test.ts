/*
 * Drives emote chests from the prompt in chat and from the emote picker, through opening and
 * claiming to sharing. The `chests` control hands chests out: the first test sends them to a page
 * that already listens, the second has them ready before the page opens. Both tests need the
 * leveling flag set before the page loads.
 */
import { expect, it } from 'vitest';
import { withApp } from './app';

const app = withApp();

it('Emote chest: brings a closed chest prompt back from chat, opens the chest and shares its emote', async () => {
  app.service.control('set-flags', { pemmaro_emote_leveling: true });
  const page = await app.openAs('me', '/?channel=orla');
  // The page learns of new chests over this topic, so it has to listen before the next call sends
  // one.
  await app.waitForListener('user-emote-chest');
  app.service.control('chests', {});
  const dot = page.getByTestId('emote-picker-chest-badge');
  await dot.waitFor();
  // The video is awaited first because a wait for `detached` also passes for an element that has
  // not come yet.
  await page.getByTestId('chest-art-video').waitFor();
  await page.getByTestId('chest-art-still').waitFor({ state: 'detached' });

  // Closing the prompt leaves a line in the chat, and that line's action brings the prompt back.
  await page.getByTestId('chat-prompt-close').click();
  await page.getByTestId('chat-callout-line-action').click();
  const prompt = page.getByTestId('chat-prompt');
  await prompt.getByText('Open', { exact: true }).click();
  await dot.waitFor({ state: 'detached' });
  await prompt.getByText('Share').click();
  await page.getByText('opened an emote chest and found an emote!').waitFor();

  // This prompt waits in chat, while its chest is opened from the picker.
  app.service.control('chests', {});
  await page.getByTestId('chat-prompt-close').click();
  await page.getByTestId('chat-tray-button-emote').click();
  await page.getByTestId('emote-picker-chests').click();
  await prompt.getByText('Open', { exact: true }).click();
  await prompt.getByText('Share').click();
  // The earlier chest may have left a line too, so the last one is taken. Its chest was opened
  // from the picker meanwhile, so opening it again has to end in the message below and remove the
  // prompt.
  await page.getByTestId('chat-callout-line-action').last().click();
  await prompt.getByText('Open', { exact: true }).click();
  await page.getByText('You have already opened these chests.').first().waitFor();
  await prompt.waitFor({ state: 'detached' });
});

it('Emote chest: three emotes are claimed and shared once, and the collection fills the composer', async () => {
  app.service.control('set-flags', { pemmaro_emote_leveling: true });
  app.service.control('forget-records');
  app.service.control('chests', { viewer: 'ada', count: 3 });
  const page = await app.openAs('ada', '/?channel=orla');
  await page.getByTestId('chat-tray-button-emote').click();
  await page.getByTestId('emote-picker-chests').click();
  const prompt = page.getByTestId('chat-prompt');
  await prompt.getByText('Open', { exact: true }).click();
  await prompt.getByText('Claim All').click();

  // The first tap has to use up both errors, so the operation is sent twice before the message
  // shows. The second tap then succeeds, and the third is turned down as a repeat.
  app.service.control('next-answer', {
    operation: 'ShareChestOpenResults',
    error: 'service error',
    times: 2,
  });
  await page.getByTestId('claimed-emotes-share').click();
  await page.getByText("Couldn't share your emotes.").first().waitFor();
  await page.getByTestId('claimed-emotes-share').click();
  await page.getByText('Shared in chat.').first().waitFor();
  await page.getByTestId('claimed-emotes-share').click();
  await page.getByText('You already shared these emotes to chat.').first().waitFor();

  await page.getByTestId('claimed-emotes-view-all').click();
  await page.getByText('3/40 Emotes').waitFor();
  await page.getByTestId('collection-group-Tuftle').getByRole('button').first().click();
  await page.getByTestId('composer').getByText('Tuftle').first().waitFor();

  const steps = ['open_prompt', 'open_chest', 'reveal', 'summary', 'view_collection'];
  async function countSteps() {
    const funnel = await app.tracked(page, 'emote_chest_open_funnel');
    // Splitting at a step's quoted name gives one part more than there are matches: two matches
    // make three parts, and 3 - 1 = 2.
    return steps.map((step) => funnel.split(`"${step}"`).length - 1);
  }
  // Three emotes and three taps on share must still count each step once. It polls because the
  // events may be recorded a little later than the taps.
  await expect.poll(countSteps).toEqual([1, 1, 1, 1, 1]);
});
