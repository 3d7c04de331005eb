import { gql, type TypedDocumentNode } from '@apollo/client';
import { act, render, renderHook, screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { createNamedContext } from '../context';
import { connectPageStore, pageStore } from '../core';
import { loadPageWith, PageProviders, setUpPage } from '../testing';
import {
  fetchUserIdByLogin,
  useLoginByUserId,
  useProfileImageByLogin,
  useUserIdByLogin,
} from '../users/lookups';
import {
  capitalizeForEnglish,
  channelPointsDashboardUrl,
  formatDisplayNameWithLogin,
  HelpArticle,
  helpArticleUrl,
  isGreaterUnlessFlagged,
  parseShortDuration,
  randomInt,
  withGraphQL,
} from '.';

const { service, idOf } = setUpPage();

test.each([
  ['1h30m', 5400],
  ['10 minutes', 600],
  ['2 months 1 week', 67 * 86_400],
  ['1 hours 2 minutes', 3720],
  ...['30s', '1m 30 seconds', '1H', '1000m', '5', ''].map((text): [string, null] => [text, null]),
])('parseShortDuration("%s") is %s', (text, seconds) => {
  expect(parseShortDuration(text)).toBe(seconds);
});

test.each([
  ['da', HelpArticle.ChannelSetup, 'channel-page-setup?language=en_US'],
  ['pt-BR', HelpArticle.PowerUps, 'power-ups?language=pt_BR'],
  ['nl', HelpArticle.PowerUps, 'power-ups?language=nl_NL'],
  ['de-AT', HelpArticle.Zelvane, 'zelvane-guide?language=de'],
])('helpArticleUrl on a %s page: %s is at "%s"', (language, article, end) => {
  loadPageWith({ language });
  expect(helpArticleUrl(article, 'faq')).toBe(`https://help.vexora.example/s/article/${end}#faq`);
});

test.each([
  ['../x?y', '/u/..%2Fx%3Fy/community/channel-points/rewards'],
  [undefined, '/community/channel-points/rewards'],
])('channelPointsDashboardUrl: the login %s stays one segment of a dashboard address', (login, path) => {
  expect(new URL(channelPointsDashboardUrl(login, '/rewards')).pathname).toBe(path);
});

test.each([
  ['Föö', 'Föö (foo)'],
  ['Foo', 'Foo'],
  ['', 'foo'],
])('formatDisplayNameWithLogin of "%s" is "%s", as text and as markup', (name, expected) => {
  expect(formatDisplayNameWithLogin('foo', name, true)).toBe(expected);
  expect(render(formatDisplayNameWithLogin('foo', name)).container.textContent).toBe(expected);
});

test('randomInt includes both bounds, in either order', () => {
  vi.spyOn(Math, 'random').mockReturnValueOnce(0).mockReturnValueOnce(0.9999);
  expect([randomInt(2, 95), randomInt(95, 2)]).toEqual([2, 95]);
});

test('useUserIdByLogin, useLoginByUserId and useProfileImageByLogin ask the service only with a key', async () => {
  const { result } = renderHook(
    () => [
      useUserIdByLogin(null),
      useUserIdByLogin('orla').id,
      useLoginByUserId(idOf('ada')),
      useProfileImageByLogin({ login: 'orla' }).profileImageURL,
    ],
    { wrapper: PageProviders },
  );
  expect(result.current[0]).toEqual({ id: null, loading: false });
  await waitFor(() =>
    expect(result.current.slice(1)).toEqual([idOf('orla'), 'ada', expect.stringContaining('/images/')]),
  );
});

test('withGraphQL takes variables from props, keeps a partial answer, and passes nothing when skipped', async () => {
  const query: TypedDocumentNode<{ user: { login: string } }, { login: string }> = gql`
    query Name($login: String!) { user(login: $login) { id login displayName } }
  `;
  const Name = withGraphQL(query, { options: {}, skip: ({ login }: { login: string }) => !login })(
    ({ data }) => (data ? `${data.user?.login}: ${data.error?.message}` : 'skipped'),
  );
  service().control('next-answer', { path: 'user.displayName', error: 'timeout' });
  const { rerender } = render(<Name login="" />, { wrapper: PageProviders });
  screen.getByText('skipped');
  rerender(<Name login="orla" />);
  await screen.findByText('orla: timeout');
});

test('withGraphQL hands a mutation to its props mapper', async () => {
  const mutation = gql`
    mutation Block($input: BlockUserInput!) { blockUser(input: $input) { targetUser { login } } }
  `;
  const Block = withGraphQL(mutation, {
    props: ({ mutate, result }) => ({
      block: () => mutate?.({ variables: { input: { targetUserID: idOf('ada') } } }),
      answer: JSON.stringify(result?.data),
    }),
  })(({ block, answer }) => (
    <button type="button" onClick={block}>
      {answer}
    </button>
  ));
  render(<Block />, { wrapper: PageProviders });
  screen.getByRole('button').click();
  await screen.findByText(/"login":"ada"/);
});

test.each([
  ['en-gb', 'Gift subs'],
  ['de', 'gift subs'],
])('capitalizeForEnglish in %s gives "%s"', (languageCode, text) => {
  pageStore.setState({ languageCode });
  expect(capitalizeForEnglish('gift subs')).toBe(text);
});

test.each([
  [false, null, 1, true],
  [false, 1, 1, false],
  [true, 0, 1, false],
])('isGreaterUnlessFlagged(%s, %s, %s) is %s', (flag, a, b, isGreater) => {
  expect(isGreaterUnlessFlagged(flag, a, b)).toBe(isGreater);
});

test('fetchUserIdByLogin resolves with the id, or with no user', async () => {
  expect(await fetchUserIdByLogin('orla')).toMatchObject({ user: { id: idOf('orla') } });
  expect(await fetchUserIdByLogin('nobody')).toEqual({ user: null });
});

test('connectPageStore and withContext pass their values as props', () => {
  const { Context, withContext } = createNamedContext('Channel', 'none');
  const Label = ({ channel, theme }: { channel: string; theme: string }) => `${channel} ${theme}`;
  const Connected = connectPageStore(({ theme }): { theme: string } => ({ theme }))(
    withContext((channel) => ({ channel }))(Label),
  );
  const { container } = render(
    <Context value="orla">
      <Connected />
    </Context>,
  );
  expect(container.textContent).toBe('orla light');
  act(() => pageStore.setState({ theme: 'dark' }));
  expect(container.textContent).toBe('orla dark');
});
