/** Makes the Zelvane card's icons and coin animations: `npx tsx tools/art/zelvane.ts`. */
import { mkdirSync, writeFileSync } from 'node:fs';
import { launchBrowser } from '../../test/browser/browser';
import { animation, both, type Image, imageLayer, keys } from './subscriptions/lottie';

const FOLDER = new URL('../../app/community/zelvane/art/generated/', import.meta.url);
const HEADER = '// Made by tools/art/zelvane.ts. Do not edit.\n';
const FRAMES = 150;

const spark = (x: number, y: number, scale: number, fill: string) =>
  `<path transform="translate(${x} ${y}) scale(${scale})" d="M0-4Q.6-.6 4 0 .6.6 0 4-.6.6-4 0-.6-.6 0-4" fill="${fill}"/>`;

const person = (x: number, y: number, fill: string) =>
  `<g transform="translate(${x} ${y})" fill="${fill}" stroke="#06302f" stroke-width="3"><path d="M-20 44v-8a20 20 0 0 1 40 0v8Z" stroke-linejoin="round"/><circle r="14"/></g>`;

const COIN = `<circle cx="50" cy="50" r="46" fill="#b96f00"/><circle cx="50" cy="48" r="43" fill="#ffc53d"/>
  <circle cx="50" cy="48" r="33" fill="#f5a514" stroke="#ffe597" stroke-width="3"/>
  <path d="M35 32h30v8L47 57h18v8H35v-8l18-17H35Z" fill="#fff6d6"/>${spark(82, 17, 3.5, '#fff')}`;

const ICONS = {
  COMMUNITY_ICON_URI: `${person(25, 36, '#5eead4')}${person(75, 36, '#7cc4ff')}${person(50, 48, '#ffe597')}
    <path d="M50 28C30 16 40 0 50 10 60 0 70 16 50 28" fill="#ff6f9c"/>`,
  MYTHIC_ICON_URI: `<path d="M50 3 84 38 50 97 16 38Z" fill="#8b5cf6"/><path d="M50 3 36 38H16Z" fill="#a5f3fc"/>
    <path d="M50 3 64 38H36Z" fill="#f5d0fe"/><path d="M50 3 84 38H64Z" fill="#e879f9"/>
    <path d="M16 38h20l14 59Z" fill="#38bdf8"/><path d="M36 38h28L50 97Z" fill="#c4b5fd"/>
    ${spark(85, 14, 3, '#f0abfc')}${spark(16, 74, 2.4, '#67e8f9')}`,
  MARQUEE_GOLD_COIN_URI: COIN,
  SHARED_CONTRIBUTION_CROWN_URI: `<g stroke="#8a5200" stroke-width="5" stroke-linejoin="round" fill="#ffc53d">
    <path d="M16 84 6 28l26 22 18-36 18 36 26-22-10 56Z"/></g><path d="M17 70h66l-2 12H19Z" fill="#f5a514"/>
    <circle cx="50" cy="58" r="7" fill="#e5397a"/>`,
};

const PALETTES = {
  dark: { ray: '#ffd666', trail: '#fff3c4' },
  light: { ray: '#ffffff', trail: '#f5a514' },
};

const fallingCoin = (trail: string) =>
  `<linearGradient id="t" x2="0" y2="1"><stop stop-color="${trail}" stop-opacity="0"/><stop offset="1" stop-color="${trail}" stop-opacity=".6"/></linearGradient>
  <path d="M18 110 38 0h24l20 110Z" fill="url(#t)"/><g transform="translate(0 66)">${COIN}</g>`;

const rays = (color: string) =>
  `<g fill="${color}" transform="translate(320 180)">${Array.from(
    { length: 12 },
    (_, index) => `<path transform="rotate(${index * 30})" d="M0 0 400-40v80Z"/>`,
  ).join('')}</g>`;

/** Coins rain down both sides, and leave the middle to the text. The last frame holds two at rest. */
function coinAnimation(coin: Image, burst: Image) {
  const rain = [14, 300, 46, 272, 28, 288, 58, 260, 8, 310, 40, 278].map((x, index) => {
    const start = index * 8;
    return imageLayer(coin, {
      at: keys([start, [x, -30]], [start + 34, [x, 100]]),
      scale: both(16 + (index % 3) * 5),
    });
  });
  const resting = [26, 294].map((x) =>
    imageLayer(coin, {
      at: keys([104, [x, -40]], [122, [x, 30]], [130, [x, 17]], [138, [x, 24]]),
      scale: both(32),
    }),
  );
  const glow = imageLayer(burst, {
    at: [160, 35],
    scale: both(100),
    rotation: keys([0, -14], [FRAMES, 14]),
    opacity: keys([0, 0], [20, 16], [110, 16], [FRAMES - 1, 0]),
  });
  const scene = { name: 'Gifted-Discount-Coin', frames: FRAMES, images: [coin, burst] };
  return {
    ...animation({ ...scene, size: [320, 70], layers: [glow, ...rain, ...resting] }),
    v: '5.12.1',
    fr: 30,
  };
}

const browser = await launchBrowser();
try {
  const page = await browser.newPage();
  async function rasterize(id: string, body: string, w: number, h: number, viewBox: string): Promise<Image> {
    await page.setViewportSize({ width: w, height: h });
    await page.setContent(
      `<body style="margin:0"><svg viewBox="${viewBox}" style="display:block">${body}</svg>`,
    );
    const png = await page.screenshot({ omitBackground: true });
    return { id, w, h, p: `data:image/png;base64,${png.toString('base64')}` };
  }

  mkdirSync(FOLDER, { recursive: true });
  let icons = HEADER;
  for (const [name, body] of Object.entries(ICONS))
    icons += `export const ${name}: string = '${(await rasterize(name, body, 120, 120, '0 0 100 100')).p}';\n`;
  writeFileSync(new URL('icons.ts', FOLDER), icons);

  for (const [appearance, { ray, trail }] of Object.entries(PALETTES)) {
    const coin = await rasterize('coin', fallingCoin(trail), 95, 158, '0 0 100 166');
    const burst = await rasterize('burst', rays(ray), 640, 360, '0 0 640 360');
    const text = JSON.stringify(coinAnimation(coin, burst));
    writeFileSync(new URL(`coin-${appearance}.ts`, FOLDER), `${HEADER}export default '${text}';\n`);
  }
} finally {
  await browser.close();
}
