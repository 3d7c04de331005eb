import { send } from '../../http';
import type { Page } from '../../part';

/** The colours of each place's medal: its face and its rim. */
const METALS = [
  ['#ffcf3f', '#b97f00'],
  ['#d3d9e3', '#7c8596'],
  ['#e39a5f', '#96521f'],
] as const;

const GIFT = 'M16 14h16v4H16ZM17.5 19h5.7v8h-5.7ZM24.8 19h5.7v8h-5.7ZM24 14l-5-5-1 5ZM24 14l5-5 1 5Z';
const GEM = 'M24 8l9 9-9 12-9-12Z';
const PLAY = 'M19 10l14 8.5L19 27Z';

function medal(place: 0 | 1 | 2, glyph: string): string {
  const [face, rim] = METALS[place];
  return `<circle cx="24" cy="21" r="19" fill="${face}" stroke="${rim}" stroke-width="3"/><path d="${glyph}" fill="${rim}"/>
<rect x="14" y="31" width="20" height="17" rx="6" fill="${rim}"/>
<text x="24" y="44.5" text-anchor="middle" font-family="sans-serif" font-weight="800" font-size="15" fill="#fff">${place + 1}</text>`;
}

const star = (x: number, y: number, r: number) =>
  `<path d="M${x} ${y - r}q0 ${r} ${r} ${r}q${-r} 0 ${-r} ${r}q0 ${-r} ${-r} ${-r}q${r} 0 ${r} ${-r}Z" fill="#ffc94d"/>`;

const ART: Record<string, string> = {
  trophy: `<path d="M13 10H6q0 12 10 13M35 10h7q0 12-10 13" fill="none" stroke="#b97f00" stroke-width="3"/>
<path d="M12 5h24v12a12 12 0 0 1-9 12v7h-6v-7a12 12 0 0 1-9-12Z" fill="#ffcf3f"/>
<rect x="13" y="36" width="22" height="7" rx="2" fill="#b97f00"/>`,
  leaderboard_sparkle: star(28, 22, 12) + star(12, 16, 5) + star(38, 38, 6),
  clip_leaderboard_top_clip: medal(0, PLAY),
  clip_leaderboard_top_clip_med: medal(0, PLAY),
  clip_leaderboard_top_two_clip_med: medal(1, PLAY),
  clip_leaderboard_top_three_clip_med: medal(2, PLAY),
};
for (const [place, metal] of [
  [0, 'Gold'],
  [1, 'Silver'],
  [2, 'Bronze'],
] as const) {
  ART[`Light-GiftBadge-${metal}`] = medal(place, GIFT);
  ART[`Dark-GiftBadge-${metal}`] = medal(place, GIFT);
  ART[`ZibsBadge-${metal}`] = medal(place, GEM);
}

export const artPages = Object.fromEntries(
  Object.entries(ART).map(([name, body]): [string, Page] => [
    `/dravenne-static-assets/${name}.png`,
    ({ response }) =>
      send(
        response,
        200,
        'image/svg+xml',
        `<svg xmlns="http://www.w3.org/2000/svg" width="96" height="96" viewBox="0 0 48 48">${body}</svg>`,
      ),
  ]),
);
