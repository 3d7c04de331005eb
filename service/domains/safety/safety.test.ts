// @vitest-environment node
import { expect, it, onTestFinished } from 'vitest';
import { startService } from '../..';

it("keeps a viewer's notices from others, and refuses to delete a usage limit", async () => {
  const service = await startService();
  onTestFinished(() => service.close());
  const ask = async (login: string, query: string) => {
    const headers = { Authorization: `OAuth ${login}-token` };
    return (
      await fetch(`${service.origin}/gql`, { method: 'POST', headers, body: JSON.stringify({ query }) })
    ).json();
  };
  const listAs = async (login: string) => {
    const { data } = await ask(
      login,
      '{ user(login: "ada") { notifications { edges { node { id type } } } } }',
    );
    return data.user.notifications?.edges.map(({ node }: { node: object }) => node);
  };
  const remove = (login: string, id: string) =>
    ask(login, `mutation { deleteNotification(input: { id: "${id}" }) { notification { id } } }`);

  // The usage limit is raised twice, yet the lists compared below have exactly two entries, so a
  // repeated raise must not add a second notice.
  for (const name of ['usage-limit', 'usage-limit', 'restrict-account'])
    service.control(name, { login: 'ada' });
  const [limit, restriction] = await listAs('ada');
  // The optional chaining in listAs turns a notifications field that is null or missing into
  // undefined, which tells a withheld list apart from an empty one.
  expect(await listAs('noor')).toBeUndefined();
  // The answer to noor is not checked here; the list read back below proves that the restriction
  // survived.
  await remove('noor', restriction.id);
  expect((await remove('ada', limit.id)).errors).toHaveLength(1);
  expect(await listAs('ada')).toEqual([limit, restriction]);
  await remove('ada', restriction.id);
  expect(await listAs('ada')).toEqual([{ id: limit.id, type: 'usage_limit' }]);
});
