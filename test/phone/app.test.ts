import { it } from 'vitest';
import { withPhones } from './phone';

const phones = withPhones();

it.each([
  ['android', 'en-US', 'Welcome to orla'],
  ['ios', 'de-DE', 'Willkommen im Chat von orla'],
  // Mirrored, but in English: there is no Hebrew.
  ['android', 'he-IL', 'Welcome to orla'],
] as const)(
  '%s in %s: opens a channel from the feed, receives a line and sends one',
  async (platform, locale, welcome) => {
    const phone = phones.boot({ platform, locale, token: 'ada-token' });
    phone.start('VexoraRN');
    await phone.tap('feed-stream-orla');
    await phone.see(welcome);

    phones.service.control('chat-say', { channel: 'orla', login: 'mira', text: 'good evening' });
    await phone.see('good evening');

    await phone.type('composer-input', 'sent from a phone');
    await phone.tap('composer-send');
    await phone.see('Ada: sent from a phone');
  },
);

// Locales that the bundled data doesn't list: an alias, scripts, regions, and a language without any data.
it.each(['nb-NO', 'zh-Hant-TW', 'es-419', 'en-IN', 'hi-IN'])('shows the feed in %s', async (locale) => {
  const phone = phones.boot({ platform: 'ios', locale });
  phone.start('VexoraRN');
  await phone.find('feed-stream-orla');
  await phone.settle();
});
