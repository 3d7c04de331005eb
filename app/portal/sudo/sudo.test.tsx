import { act, renderHook, screen } from '@testing-library/react';
import { Activity } from 'react';
import { describe, expect, it, vi } from 'vitest';
import { setViewerIdentity, webCookies } from '#app/platform';
import { AuthSession } from '#app/session';
import { installFakeWebView, renderWithProviders, TestProviders } from '#test/kit';
import { ChallengeSudoWebView, useTokenSwitch } from '.';

describe('ChallengeSudoWebView', () => {
  async function open() {
    const { findPage } = installFakeWebView();
    const calls: string[] = [];
    renderWithProviders(
      <ChallengeSudoWebView
        userId="7"
        accessibilityLabel="Password"
        onSudoSuccess={(token) => calls.push(token)}
        onSudoAborted={() => calls.push('aborted')}
      />,
    );
    return { page: await findPage('/wv/auth/login'), calls };
  }

  it("takes one token, from the login page's origin only", async () => {
    const { page, calls } = await open();
    page.post('login-success', { accessToken: 'planted' }, 'https://elsewhere.example/wv/auth/login');
    page.post('login-success', { accessToken: { access_token: 'odd' } });
    page.post('login-success');
    page.post('close-login-portal');
    page.post('login-success', { accessToken: 'fresh' });
    page.post('signup-success', { token: 'second' });
    page.post('close-portals');
    page.props.onError?.({ kind: 'load', description: 'late' });
    expect(calls).toEqual(['aborted', 'fresh']);
  });

  it('aborts when the login page fails, and covers it until the next load', async () => {
    const { page, calls } = await open();
    const isCovered = () => screen.queryByTestId('challenge-gates-sudo-loading') !== null;
    expect(isCovered()).toBe(true);
    act(() => page.props.onLoadEnd?.());
    act(() => page.props.onError?.({ kind: 'http', url: 'https://static.example/a.png', statusCode: 404 }));
    expect([isCovered(), calls]).toEqual([false, []]);
    act(() => page.props.onError?.({ kind: 'load', url: `${page.url}?x`, description: 'offline' }));
    expect([isCovered(), calls]).toEqual([true, ['aborted']]);
    act(() => page.props.onLoadStart?.());
    expect(isCovered()).toBe(false);
  });

  it('navigates only to https and to the site', async () => {
    const { page } = await open();
    const urls = ['https://id.example/', page.url, 'http://id.example/', 'data:text/html,', 'tel:1'];
    expect(urls.map((url) => page.props.onShouldStartLoad?.({ url }))).toEqual([
      true,
      true,
      false,
      false,
      false,
    ]);
  });
});

describe('useTokenSwitch', () => {
  function setUp() {
    const save = vi.fn();
    const remove = vi.fn(async () => {});
    webCookies.install({ remove });
    const session = new AuthSession({ load: () => 'own', save });
    const mount = () =>
      renderHook(useTokenSwitch, {
        wrapper: ({ children }) => <TestProviders session={session}>{children}</TestProviders>,
      });
    return { session, save, remove, mount };
  }

  it('never stores the elevated token, and restores the first one once', () => {
    const { session, save, remove, mount } = setUp();
    const { elevate, restore, hasElevated } = mount().result.current;
    expect([restore(), hasElevated()]).toEqual([false, false]);
    act(() => elevate('first'));
    act(() => elevate('second'));
    expect(session.getToken()).toBe('second');
    act(() => expect([restore(), restore(), hasElevated()]).toEqual([true, false, true]));
    expect(session.getToken()).toBe('own');
    expect(save).not.toHaveBeenCalled();
    expect(remove.mock.calls).toEqual([[['dravenne-user', 'unique_id', 'language'], expect.anything()]]);
  });

  it.each([null, 'somebody-else'])('leaves the session on %s when that was set meanwhile', (token) => {
    const { session, mount } = setUp();
    const { result, unmount } = mount();
    act(() => result.current.elevate('fresh'));
    act(() => session.setToken(token));
    unmount();
    expect(session.getToken()).toBe(token);
  });

  it('goes on when the sheet that the small player has hidden shows again, but not for another viewer', () => {
    const { session } = setUp();
    let mode: 'visible' | 'hidden' = 'visible';
    const { result, rerender } = renderHook(useTokenSwitch, {
      wrapper: ({ children }) => (
        <TestProviders session={session}>
          <Activity mode={mode}>{children}</Activity>
        </TestProviders>
      ),
    });
    const tokenWhile = (next: typeof mode) => {
      mode = next;
      rerender();
      return session.getToken();
    };
    setViewerIdentity({ userId: '1' });
    act(() => result.current.elevate('fresh'));
    expect([tokenWhile('hidden'), tokenWhile('visible'), tokenWhile('hidden')]).toEqual([
      'own',
      'fresh',
      'own',
    ]);
    act(() => setViewerIdentity({ userId: '2' }));
    expect(tokenWhile('visible')).toBe('own');
  });

  it("ends on the viewer's own token when two flows overlap", () => {
    const { session, mount } = setUp();
    const [sheet, overlay] = [mount(), mount()];
    act(() => sheet.result.current.elevate('a'));
    act(() => overlay.result.current.elevate('b'));
    sheet.unmount();
    expect(session.getToken()).toBe('b');
    overlay.unmount();
    expect(session.getToken()).toBe('own');
  });
});
