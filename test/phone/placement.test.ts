import { describe, expect, it } from 'vitest';
import { withPhones } from './phone';

const PAGES = {
  following: 'following-list',
  live: 'feed-stream-orla',
  clips: 'feed-clip-the-apple-incident-90051',
};

describe.each(['android', 'ios'] as const)('%s', (platform) => {
  const phones = withPhones();

  it.each(['en-US', 'ar'])('in %s the feed opens with the page of its tab on the screen', async (locale) => {
    for (const [tab, content] of Object.entries(PAGES)) {
      const phone = phones.boot({ platform, locale, token: 'me-token' });
      phone.start('VexoraRNFeed', { tab });
      const view = await phone.find(content);
      await phone.until(() => expect(view.boxInWindow.x, tab).toBe(0));
      phone.stop();
    }
  });
});
