import { it } from 'vitest';
import { withPhones } from './phone';

const phones = withPhones();

it.each(['android', 'ios'] as const)('%s: opens a long transcript at its end', async (platform) => {
  const say = (text: string) => phones.service.control('chat-say', { channel: 'orla', login: 'mira', text });
  for (let line = 1; line <= 60; line++) say(`line ${line} ${'and so on '.repeat(12)}`);
  const phone = phones.boot({ platform, token: 'ada-token' });
  phone.start('VexoraRNTheatre', { channelLogin: 'orla' });
  // The list renders only the rows near its viewport.
  await phone.see('line 60 ');
  say('the newest');
  await phone.see('the newest');
});
