/*
 * Checks that the app's screens stay in one language and that their texts come from the
 * catalogues. One test looks for known words, another for English texts that the language
 * translates, and a third runs the app in a pseudo-language and looks for words outside its
 * brackets. The last two read text nodes and aria-labels alike, and use collectData to excuse what
 * arrived as JSON. A further test measures whether long German texts are cut off.
 */
import { setTimeout } from 'node:timers/promises';
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { noop, PSEUDO_LANGUAGE } from '#app/platform';
import { catalogueFile, PARTS, readJson } from '../../tools/texts/catalogues';
import { readTexts } from '../../tools/texts/read';
import { APP_ALONE, withApp } from './app';
import { openPage } from './browser';

const app = withApp();

async function openIn(locale: string, path: string): Promise<Page> {
  const page = await openPage(app.browser, 'portrait', 1, locale);
  await page.goto(app.service.origin + path);
  return page;
}

/** Collects the JSON that the page receives: what it shows of that isn't our text. */
function collectData(page: Page): () => Promise<string> {
  const bodies = new Set<string>();
  // Bodies that are still being read. The returned function waits for them, or a name that already
  // shows could be missing from the data.
  const pending = new Set<Promise<unknown>>();
  page.on('response', (response) => {
    // Only bodies that begin with a bracket or a brace are kept, which leaves out HTML. A body
    // that can't be read is ignored, and leaves the pending set like the others.
    const reading = response
      .text()
      .then((body) => /^[[{]/.test(body) && bodies.add(body), noop)
      .finally(() => pending.delete(reading));
    pending.add(reading);
  });
  return async () => {
    // The body of a request that the page has cancelled may never come.
    await Promise.race([Promise.all(pending), setTimeout(2000)]);
    return [...bodies].join();
  };
}

it.each([
  ['ar-EG', 'rtl', 'مباشر', 'الرئيسية', 'تسجيل الدخول'],
  ['de-AT', 'ltr', 'Folgen', 'Start', 'Anmelden'],
  // No translations, so that all of it is English.
  ['he-IL', 'ltr', 'Follow', 'Home', 'Log In'],
])('in %s, feed, tab bar and web pages speak one language', async (locale, direction, feed, tab, login) => {
  const page = await openIn(locale, '/');
  await page.getByText(feed, { exact: true }).first().waitFor();
  await page.getByRole('navigation').getByRole('button', { name: tab }).waitFor();
  const portal = await openIn(locale, '/wv/auth/login');
  await portal.getByRole('heading', { name: login }).waitFor();
  // The direction has to fit the language that is shown, not the one asked for: he-IL falls back
  // to English and so stays "ltr".
  expect(await portal.locator('html').getAttribute('dir')).toBe(direction);
});

/** The English texts that a language translates, without those that happen to be words of it. */
function englishNotIn(language: string): Set<string> {
  const translations = PARTS.map((part) => readJson(catalogueFile(part, language)));
  // A text that is also a translation can't prove that something was left in English. "Start",
  // German for "Home", would therefore not count if it were an English text too.
  const words = new Set(translations.flatMap((catalogue) => Object.values(catalogue)));
  const texts = PARTS.flatMap((part) => readTexts(part));
  return new Set(texts.flatMap(({ text }) => (words.has(text) ? [] : text)));
}

/** The texts of a page and its labels for screen readers. */
const textsOf = (page: Page): Promise<string[]> =>
  page.evaluate(() => {
    const texts = [...document.querySelectorAll('[aria-label]')].map((element) => element.ariaLabel ?? '');
    // Each text node is taken by itself and trimmed, so it is found as English only if it equals a
    // whole text.
    const walker = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
    while (walker.nextNode()) texts.push(walker.currentNode.textContent?.trim() ?? '');
    return texts;
  });

it.each([
  ['ar-EG', 'ar'],
  ['de-AT', 'de'],
  ['zh-TW', 'zh-Hant'],
])(
  'in %s, nothing from the first card to a subscription and a sign-up is in English',
  async (locale, language) => {
    const english = englishNotIn(language);
    const page = await openPage(app.browser, 'portrait', 1, locale);
    // Has to listen before the first goto, or names from early responses would be taken for
    // untranslated texts.
    const receivedData = collectData(page);
    const expectNoEnglish = async () => {
      const data = await receivedData();
      // The quotes of JSON.stringify are part of the search, so only a whole string excuses a
      // text: "Follow us" in the data does not excuse "Follow".
      const isOurs = (text: string) => english.has(text) && !data.includes(JSON.stringify(text));
      expect((await textsOf(page)).filter(isOurs)).toEqual([]);
    };
    await page.goto(app.service.origin + APP_ALONE);
    await page.getByTestId('feed-stream-orla').waitFor();
    await expectNoEnglish();
    await page.getByTestId('feed-stream-orla').click();
    await page.getByTestId('composer').waitFor();
    await expectNoEnglish();
    await page.getByTestId('support-subscribe').click();
    await page.getByTestId('subscription-card-1').waitFor();
    await expectNoEnglish();
    await page.goto(`${app.service.origin}/wv/auth/signup`);
    await page.getByRole('heading').first().waitFor();
    await expectNoEnglish();
  },
);

it('shows the whole pitch beside a free trial’s long button, under a display ad on a narrow phone', async () => {
  app.service.control('nimbo', { offer: 'trial', member: false });
  const page = await openIn('de', '/theatre/orla');
  await page.setViewportSize({ width: 360, height: 844 });
  // Before chat shows, the app may not listen for ads yet.
  await page.getByTestId('chat-panel').waitFor();
  app.service.control('display-ad', { channel: 'orla', seconds: 600 });
  const button = page.getByText('Nimbo kostenlos testen');
  await button.waitFor();
  // Content that is larger than its box has a scroll size above the client size, so two zeros mean
  // that nothing is cut off in width or height.
  const cutOff = (text: Element) => [
    text.scrollWidth - text.clientWidth,
    text.scrollHeight - text.clientHeight,
  ];
  for (const text of [page.getByText('Ohne Werbung zuschauen'), button])
    expect(await text.evaluate(cutOff)).toEqual([0, 0]);
  // The ad was started for 600 s and would otherwise still run for whatever uses the service next.
  app.service.control('end-ads', { login: 'orla' });
});

/** What the page says outside the brackets of the pseudo-language, screen readers' labels included. */
const textsOutsideBrackets = () => {
  const texts: string[] = [];
  // Two letters in a row are required, so numbers, signs and single letters are not reported.
  const add = (text: string | null) => text && /\p{L}{2}/u.test(text) && texts.push(text.trim());
  const walker = document.createTreeWalker(
    document.getElementById('root') as HTMLElement,
    NodeFilter.SHOW_TEXT,
  );
  // Counts the brackets that are open at this point of the walk, because a text with markup can
  // open in one node and close in a later one.
  let depth = 0;
  while (walker.nextNode()) {
    const text = walker.currentNode.textContent ?? '';
    if (depth === 0 && !text.includes('⟦')) add(text);
    // split() gives one piece more than there are brackets, so the difference is opened minus
    // closed: "⟦Gift" adds 2 - 1 = 1, and "⟦Follow⟧" adds 2 - 2 = 0.
    depth += text.split('⟦').length - text.split('⟧').length;
  }
  for (const element of document.querySelectorAll('#root [aria-label]')) {
    const label = element.getAttribute('aria-label');
    if (!label?.includes('⟦')) add(label);
  }
  return texts;
};

/** The formatter's own words, not a text of ours. */
const RELATIVE_TIME = /^\d+ \w+ ago$/;

// A row holds the path, the test id that shows the screen is there, a bracketed text that shows
// the pseudo-language is on, and then pairs of a button and what it brings.
it.each<[string, string, string, ...[press: string, shown: string][]]>([
  ['/?surface=VexoraRN', 'discovery-feed-screen', '⟦Follow⟧', ['feed-menu-orla', 'feed-overflow-menu']],
  [
    '/channel/orla',
    'channel-profile-avatar',
    '⟦Schedule⟧',
    ['channel-profile-tabs-videos', 'channel-profile-videos'],
    ['channel-profile-follow-button', 'channel-profile-follow-button-unfollow-modal'],
  ],
  [
    '/category/small-talk',
    'category-header',
    '⟦Filters⟧',
    ['category-filter-button', 'category-filter-languages'],
  ],
  [
    '/theatre/orla',
    'composer',
    '⟦Gift a Sub⟧',
    ['chat-settings-button', 'chat-settings-identity'],
    ['chat-settings-filters', 'chat-filters-enabled'],
  ],
  ['/activity', 'activity-tabs', '⟦Notifications⟧'],
])('at %s, every text of ours has a message id', async (path, testID, text, ...steps) => {
  // The language has to be in sessionStorage when the tested screen loads, and can be written only
  // from a page of the same origin, so another page opens first.
  const page = await app.openAs('me', '/appeals');
  const receivedData = collectData(page);
  await page.evaluate(
    (language) => sessionStorage.setItem('device', JSON.stringify({ language })),
    PSEUDO_LANGUAGE,
  );
  const expectBrackets = async () => {
    const texts = await page.evaluate(textsOutsideBrackets);
    const data = await receivedData();
    // Here the quotes are cut off, so a part also counts as data when it stands within a longer
    // string.
    const isData = (part: string) =>
      RELATIVE_TIME.test(part) || data.includes(JSON.stringify(part).slice(1, -1));
    // A line can join several values: "Orla · 5 minutes ago" is split in two, and one part that is
    // data excuses the whole line.
    expect(texts.filter((shown) => !shown.split(/ · | \+\d|, /).some(isData))).toEqual([]);
  };
  await page.goto(app.service.origin + path);
  await page.getByTestId(testID).first().waitFor();
  await page.getByText(text).first().waitFor();
  await expectBrackets();
  // The steps build on each other: a later button may exist only in what an earlier one has
  // opened.
  for (const [press, shown] of steps) {
    await page.getByTestId(press).click();
    await page.getByTestId(shown).first().waitFor();
    await expectBrackets();
  }
});
