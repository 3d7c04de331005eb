/** Draws the Nimbo tray's three images: `npx tsx tools/art/nimbo-benefits.ts`. Needs Chromium. */
import { fileURLToPath } from 'node:url';
import { launchBrowser } from '../../test/browser/browser';

const SIZE = 360;
const INK = '#241447';
const CLOUD = 'M37 68a13 13 0 0 1-2-25.8 16 16 0 0 1 30.5-3.2 14.6 14.6 0 0 1-1 29z';
const cloud = (fill: string) =>
  `<path d="${CLOUD}" fill="${fill}" stroke="${INK}" stroke-width="1.6" stroke-linejoin="round"/>`;
const line = (d: string, color = INK) =>
  `<path d="${d}" fill="none" stroke="${color}" stroke-width="1.8" stroke-linecap="round" stroke-linejoin="round"/>`;
const spark = (x: number, y: number, fill: string) =>
  `<path transform="translate(${x} ${y})" d="M0-4Q.6-.6 4 0 .6.6 0 4-.6.6-4 0-.6-.6 0-4" fill="${fill}"/>`;

// The tray scales the images by 1.5, so each keeps a wide margin in its 100 by 100 box.
const IMAGES = {
  'ad-free-glasses': `${cloud('#8fe3ff')}
    <path d="M33 47h35v3h-2c0 10-13 10-14 1h-3c-1 9-14 9-14-1h-2z" fill="${INK}"/>
    ${line('M38 52l2.5-2.5M55 52l2.5-2.5', '#fff')}${line('M46 61q5 4 10-1')}${spark(73, 29, '#ffc933')}`,
  'nimbo-emote': `${cloud('#ffb3dc')}${line('M38 50q3.5-5 7 0M55 50q3.5-5 7 0')}
    <path d="M43 54h14a7 8 0 0 1-14 0" fill="${INK}"/><ellipse cx="50" cy="59.6" rx="3.6" ry="2" fill="#ff5c8a"/>
    <g fill="#ff7fbd"><circle cx="35.5" cy="55" r="3"/><circle cx="64.5" cy="55" r="3"/></g>
    ${spark(27, 32, '#a970ff')}${spark(73, 29, '#36d6b0')}`,
  'nimbo-vod': `<g stroke="${INK}" stroke-width="1.6" stroke-linejoin="round">
    <rect x="32" y="27" width="36" height="20" rx="4" fill="#dcc8ff"/><rect x="26" y="33" width="48" height="34" rx="5" fill="#a970ff"/>
    <path d="M45 40l13 7.5-13 7.5z" fill="#fff"/></g>${line('M32 61h36', '#dcc8ff')}${line('M32 61h20', '#ffc933')}
    <circle cx="70" cy="61" r="8" fill="#ffc933" stroke="${INK}" stroke-width="1.6"/>${line('M70 57v4l3 2')}`,
};

const browser = await launchBrowser();
try {
  const page = await browser.newPage({ viewport: { width: SIZE, height: SIZE } });
  for (const [name, body] of Object.entries(IMAGES)) {
    await page.setContent(
      `<body style="margin:0"><svg viewBox="0 5 100 100" style="display:block">${body}</svg>`,
    );
    const file = new URL(`../../app/commerce/nimbo/tray/assets/${name}.png`, import.meta.url);
    await page.screenshot({ path: fileURLToPath(file), omitBackground: true });
  }
} finally {
  await browser.close();
}
