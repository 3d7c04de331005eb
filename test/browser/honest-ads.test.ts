/*
 * Feeds ads of many shapes to the app's ad creative and checks that each one draws itself and that
 * a tap on it leads to the expected address. A row gives the ad's HTML and that address: PAGE
 * where the tap is expected to open the ad's own link, OWN_PAGE otherwise. The test replaces
 * window.open in the outer page with a stub that writes the address to the document title, so the
 * title is the record of what has opened.
 */
import { expect, it } from 'vitest';
import { withStage } from './stage';

const stage = withStage();

const PAGE = 'https://shop.example/sale';
/** What opens where the ad tells no address that the app could hear. */
const OWN_PAGE = 'https://shop.example/own-page';

/** An ad that is blank if its script fails. */
const drawnBy = (script: string) => `<script>${script}; document.write('<b>Sale</b>');</script>`;
/**
 * The handler and the drawing share one script, so a syntax error in the handler leaves the ad
 * blank too, and the wait for "Sale" fails.
 */
const clickedBy = (script: string) => drawnBy(`function onAdClicked() { ${script} }`);
/**
 * The link never joins the document, so its click can't bubble up to a listener there.
 */
const NEW_LINK = `const link = document.createElement('a'); link.href = '${PAGE}'; link.target = '_blank';`;

it.each<[kind: string, html: string, opens: string]>([
  ['a link', `<a href="${PAGE}">Sale</a>`, PAGE],
  ['a link to a new tab', `<a href="${PAGE}" target="_blank">Sale</a>`, PAGE],
  ['a link around a picture', `<a href="${PAGE}"><img src="data:," alt="">Sale</a>`, PAGE],
  [
    'a link after that of AdChoices',
    `<a class="adchoices" href="/why">i</a><a href="${PAGE}">Sale</a>`,
    PAGE,
  ],
  ['a link with a handler', `<a href="#" onclick="window.open('${PAGE}'); return false">Sale</a>`, PAGE],
  [
    'a link that is a script',
    `<script>const clickTag = '${PAGE}'</script><a target="_blank" href="javascript:void(window.open(clickTag))">Sale</a>`,
    PAGE,
  ],
  [
    'an image map',
    `<img usemap="#map" src="data:," alt="Sale"><map name="map"><area href="${PAGE}" alt="" coords="0,0,9,9"></map>Sale`,
    OWN_PAGE,
  ],
  ['a nested frame', `<iframe srcdoc="<a href='${PAGE}'>Sale</a>"></iframe>Sale`, OWN_PAGE],
  ['a script that opens a tab', clickedBy(`window.open('${PAGE}', '_blank').focus()`), PAGE],
  ['a script that sends a new tab on', clickedBy(`window.open('').location = '${PAGE}'`), PAGE],
  ['a script that navigates', clickedBy(`location.href = '${PAGE}'`), OWN_PAGE],
  ['a script that navigates the whole page', clickedBy(`top.location = '${PAGE}'`), OWN_PAGE],
  ['a script that clicks a new link', clickedBy(`${NEW_LINK} link.click()`), PAGE],
  [
    'a script that sends a new link an event',
    clickedBy(`${NEW_LINK} link.dispatchEvent(new MouseEvent('click'))`),
    PAGE,
  ],
  [
    'a link in a shadow root',
    clickedBy(
      `const root = document.body.attachShadow({ mode: 'closed' }); root.innerHTML = '<a target="_blank" href="${PAGE}"><i></i></a>'; root.querySelector('i').click()`,
    ),
    PAGE,
  ],
  ['a script that writes its link', `<script>document.write('<a href="${PAGE}">Sale</a>')</script>`, PAGE],
  [
    'a script that keeps a cookie',
    drawnBy(`document.cookie = 'id=7; path=/'; document.cookie = 'test=1';
      document.cookie = 'test=; expires=Thu, 01 Jan 1970 00:00:00 GMT'; if (document.cookie !== 'id=7') throw document.cookie`),
    OWN_PAGE,
  ],
  [
    'a script that stores an id',
    drawnBy(`localStorage.setItem('id', 7); sessionStorage.seen = true; delete localStorage.none;
      const kept = [localStorage.id, localStorage.length, Object.keys(sessionStorage), sessionStorage.getItem('seen'), localStorage.none];
      if (JSON.stringify(kept) !== '["7",1,["seen"],"true",null]') throw JSON.stringify(kept)`),
    OWN_PAGE,
  ],
])('an ad with %s shows, and opens its page when tapped', async (_kind, html, opens) => {
  const page = await stage.open('only=AdCreative');
  await page.evaluate(() => {
    // Has to be in place before the tap. It returns null, as a browser does for a blocked popup.
    window.open = (url) => {
      document.title = String(url);
      return null;
    };
  });
  await page.getByLabel('HTML of the ad').fill(html);
  const webView = page.getByTestId('ad-creative-web-view').frameLocator('iframe');
  // A frame locator doesn't look into deeper frames, so the row with a nested frame needs its
  // second "Sale", after the iframe.
  await webView.frameLocator('iframe').getByText('Sale').last().waitFor();
  // An ad that opened its page without a tap would have changed the title by now.
  expect(await page.title()).not.toContain('shop.example');
  // Playwright clicks the centre of the creative, so the tap needn't land on the ad's own link.
  await page.getByTestId('ad-creative').click();
  await expect.poll(() => page.title()).toBe(opens);
});
