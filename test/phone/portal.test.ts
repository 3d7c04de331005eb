import { expect, it } from 'vitest';
import { withPhones } from './phone';

const phones = withPhones();

it.each(['android', 'ios'] as const)(
  "%s: a challenge and its password step run in the library's web view",
  async (platform) => {
    const phone = phones.boot({ platform, token: 'ada-token' });
    phones.service.control('require-challenge', { operation: 'FollowUser' });
    phone.start('VexoraRN');
    await phone.find('feed-follow-orla');
    await phone.settle();
    await phone.tap('feed-follow-orla');

    async function post(testID: string, eventName: string, data = {}): Promise<unknown> {
      const view = await phone.find(testID);
      const { uri } = view.props.newSource as { uri: string };
      phone.emit(view, 'topMessage', { url: uri, data: JSON.stringify({ eventName, data }) });
      return view.props.injectedJavaScriptBeforeContentLoaded;
    }
    expect(await post('challenge-gates-webview', 'onReauthRequired')).toContain('ada-token');
    // The stand-in reads logins in any case, so this is a second token of the same viewer.
    await post('challenge-gates-sudo-webview', 'login-success', { accessToken: 'ADA-token' });
    phones.service.control('forget-challenges');
    expect(await post('challenge-gates-webview', 'challengeCompletedSuccessfully')).toContain('ADA-token');
    await phone.until(() => expect(phone.findAll('challenge-gates-webview')).toEqual([]));
    await phone.settle();
    expect((await phone.find('feed-follow-orla')).text).toBe('Following');
  },
);

it('shows the usage limit in place of the feed', async () => {
  const phone = phones.boot({ token: 'ada-token' });
  phones.service.control('usage-limit', { login: 'ada' });
  phone.start('VexoraRN');
  await phone.see("Time's up for today");
  await phone.find('usage-limit-navigator-fill');
});
