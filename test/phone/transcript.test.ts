import { print } from 'graphql';
import { it } from 'vitest';
import { ChatHistoryDocument } from '../../app/graphql/generated/graphql';
import { withPhones } from './phone';

const phones = withPhones();

it.each(['android', 'ios'] as const)('%s: opens a long transcript at its end', async (platform) => {
  const say = (text: string) => phones.service.control('chat-say', { channel: 'orla', login: 'mira', text });
  for (let line = 1; line <= 60; line++) say(`line ${line} ${'and so on '.repeat(12)}`);
  const operation = { query: print(ChatHistoryDocument), variables: { channelLogin: 'orla' } };
  const response = await fetch(`${phones.service.origin}/gql`, {
    method: 'POST',
    body: JSON.stringify([operation]),
  });
  const [history] = (await response.json()) as [{ data: unknown }];
  const hostModules = { VexoraTheatrePreload: { awaitPreload: async () => ({ chatHistory: history.data }) } };
  const phone = phones.boot({ platform, token: 'ada-token', hostModules });
  phone.start('VexoraRNTheatre', { channelLogin: 'orla' });
  // The list renders only the rows near its viewport.
  await phone.see('line 60 ');
  // The history can show before the socket has joined, and a line said until then never arrives.
  await phone.see('Welcome to orla');
  say('the newest');
  await phone.see('the newest');
});
