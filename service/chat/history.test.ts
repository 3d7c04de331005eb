// @vitest-environment node
import { expect, it } from 'vitest';
import { startService, VIEWER_TOKEN } from '..';

it('chat service: keeps chat history, without what moderators removed', async () => {
  const service = await startService();
  const say = (login: string, text: string) => service.control('chat-say', { channel: 'orla', login, text });
  say('mira', 'hello Grinny');
  say('ben', '/me spoils the ending');
  say('mira', 'bye');
  service.control('chat-ban', { channel: 'orla', login: 'ben', seconds: 60 });
  const query = `query History {
    user(login: "orla") { recentChatMessages {
      deletedAt senderChatColor sender { login } content { text fragments { text content { ... on Emote { id } } } }
    } }
  }`;
  const answer = await fetch(`${service.origin}/gql`, {
    method: 'POST',
    headers: { Authorization: `OAuth ${VIEWER_TOKEN}` },
    body: JSON.stringify([{ operationName: 'History', query }]),
  });
  const [{ data }] = (await answer.json()) as [{ data: { user: { recentChatMessages: object[] } } }];
  await service.close();
  expect(data.user.recentChatMessages).toMatchObject([
    {
      deletedAt: null,
      sender: { login: 'mira' },
      content: { fragments: [{}, {}, { content: { id: '25' } }] },
    },
    { deletedAt: expect.any(String), content: { text: 'spoils the ending' } },
    { deletedAt: null },
  ]);
});
