import { darker, lighter } from './color';

/** Every drawing here is 100 wide and 100 high. */

const INK = '#2b1c34';
const line = (d: string, width = 5) =>
  `<path d="${d}" fill="none" stroke="${INK}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;
const dot = (x: number, y: number, r = 5) => `<circle cx="${x}" cy="${y}" r="${r}" fill="${INK}"/>`;
const heart = (x: number, y: number, size: number) =>
  `<path transform="translate(${x} ${y}) scale(${size})" d="M0 6C-9-1-5-8 0-4 5-8 9-1 0 6Z" fill="#ff3b6b"/>`;

const dots = dot(36, 48) + dot(64, 48);
const closed = line('M29 50q7-9 14 0M57 50q7-9 14 0');
const open =
  '<path d="M34 62h32q-2 19-16 19T34 62Z" fill="#5b1226"/><path d="M42 77q8-7 16 0-8 6-16 0Z" fill="#ff8fa3"/>';

/** Eyes, mouth and what else makes the mood. */
const MOODS: Record<string, string> = {
  smile: dots + line('M36 64q14 12 28 0'),
  grin: closed + open,
  wave: `${dots}${line('M38 64q12 10 24 0')}<path d="M80 62q-4-14 3-15 5 0 5 8 6-5 9 0 1 14-11 17Z" fill="#ffe1b3" stroke="${INK}" stroke-width="3"/>`,
  love: heart(36, 48, 1.7) + heart(64, 48, 1.7) + line('M38 66q12 11 24 0'),
  shock: `${dot(36, 46, 4)}${dot(64, 46, 4)}<ellipse cx="50" cy="70" rx="8" ry="11" fill="#5b1226"/>${line('M27 34q8-6 14-3M73 34q-8-6-14-3', 4)}`,
  sleep: `${line('M29 48q7 7 14 0M57 48q7 7 14 0M43 68h14')}<text x="74" y="30" font-family="sans-serif" font-weight="800" font-size="22" fill="#7fb2ff">z</text>`,
  smirk: dots + line('M42 67q14 4 22-8M28 36l14 4M72 34l-14 2', 4),
  cry: `${closed}${line('M38 72q12-10 24 0')}<path d="M34 56q-7 16 0 18t0-18ZM67 56q-7 16 0 18t0-18Z" fill="#59b7ff"/>`,
  cool: `<path d="M22 41h56v6q-2 13-13 13-10 0-12-11h-6q-2 11-12 11-11 0-13-13Z" fill="${INK}"/>${line('M42 70q12 6 20-3')}`,
  wow: `<g fill="#fff"><circle cx="35" cy="46" r="11"/><circle cx="65" cy="46" r="11"/></g>${dot(36, 47, 6)}${dot(64, 47, 6)}${open}`,
  angry: `${dots}${line('M27 34l16 8M73 34l-16 8M38 72q12-9 24 0')}`,
  clap: `${closed}${line('M40 62q10 8 20 0')}<path d="M38 92q-4-17 7-16l5 6 5-6q11-1 7 16Z" fill="#ffe1b3" stroke="${INK}" stroke-width="3"/>`,
  think: `${dot(36, 45)}${dot(62, 43)}${line('M42 66l18-3M56 31q8-5 14 0', 4)}<path d="M26 82q2-9 12-9l9 3q2 9-10 14Z" fill="#ffe1b3" stroke="${INK}" stroke-width="3"/>`,
  party: `${closed}${open}<path d="M50-2 66 24H34Z" fill="#ff5fa2"/><circle cx="50" cy="0" r="5" fill="#ffd23f"/><g fill="#59d8ff"><circle cx="10" cy="22" r="4"/><circle cx="91" cy="30" r="4"/></g>`,
  blush: `${closed}${line('M42 65q8 6 16 0')}<g fill="#ff6b8b" opacity=".6"><ellipse cx="25" cy="62" rx="9" ry="6"/><ellipse cx="75" cy="62" rx="9" ry="6"/></g>`,
  tongue: `${dots}${line('M34 62h32')}<path d="M44 63h15v10q-7 12-15 0Z" fill="#ff6b8b" stroke="${INK}" stroke-width="3"/>`,
  wink: dot(36, 48) + line('M57 49q7-7 14 0M37 64q14 12 27-1'),
};

const MOOD_NAMES = Object.keys(MOODS);

/** A global emote: a round yellow face. */
export const emoteFace = (mood: string): string =>
  `<defs><radialGradient id="f" cx=".4" cy=".3" r=".8"><stop offset="0" stop-color="#ffe680"/><stop offset="1" stop-color="#ffb01f"/></radialGradient></defs><circle cx="50" cy="52" r="42" fill="url(#f)"/>${MOODS[mood] ?? MOODS.smile}`;

const EARS = [
  (fill: string, inner: string) =>
    `<path d="M18 44 16 8l30 16ZM82 44 84 8 54 24Z" fill="${fill}"/><path d="m24 32-2-15 14 8ZM76 32l2-15-14 8Z" fill="${inner}"/>`,
  (fill: string, inner: string) =>
    `<g fill="${fill}"><circle cx="22" cy="24" r="15"/><circle cx="78" cy="24" r="15"/></g><g fill="${inner}"><circle cx="22" cy="24" r="8"/><circle cx="78" cy="24" r="8"/></g>`,
  (fill: string, inner: string) =>
    `<g fill="${fill}"><ellipse cx="34" cy="14" rx="10" ry="25"/><ellipse cx="66" cy="14" rx="10" ry="25"/></g><g fill="${inner}"><ellipse cx="34" cy="14" rx="4" ry="17"/><ellipse cx="66" cy="14" rx="4" ry="17"/></g>`,
  (fill: string) =>
    `<path d="M24 34Q4 28 8 4q18 2 26 20ZM76 34Q96 28 92 4 74 6 66 24Z" fill="${lighter(fill, 0.5)}"/>`,
  (fill: string, inner: string) =>
    `<path d="M50 26q-4-14 6-22" stroke="${fill}" stroke-width="5" fill="none" stroke-linecap="round"/><circle cx="58" cy="5" r="7" fill="${inner}"/>`,
  (fill: string) => `<path d="M50 28Q22 22 30-2q24 0 20 30ZM50 28Q78 22 70-2 46-2 50 28Z" fill="${fill}"/>`,
];

/** The animal that stands for a person: the same one in avatar, pictures and emotes. */
export function animal(
  hash: number,
  color: string,
  mood = MOOD_NAMES[hash % 3 === 0 ? 1 : 0] ?? 'smile',
): string {
  const fur = lighter(color, 0.28);
  const ears = EARS[(hash >>> 3) % EARS.length] ?? EARS[0];
  const patch =
    (hash >>> 6) % 2
      ? `<ellipse cx="50" cy="68" rx="24" ry="19" fill="${lighter(color, 0.72)}"/>`
      : `<circle cx="64" cy="47" r="15" fill="${lighter(color, 0.62)}"/>`;
  return `${ears?.(fur, darker(color, 0.15))}<ellipse cx="50" cy="56" rx="39" ry="35" fill="${fur}"/>${patch}${MOODS[mood] ?? ''}`;
}

export const moodFor = (hash: number): string => MOOD_NAMES[hash % MOOD_NAMES.length] ?? 'smile';
