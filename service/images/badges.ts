import { colorFor, darker, lighter } from './color';

const GEM =
  '<path d="M9 3 15 8 9 15.5 3 8Z" fill="#fff"/><path d="M9 3v12.5L3 8Z" fill="#fff" opacity=".55"/>';
const STAR = 'M9 2.8l1.9 4 4.3.5-3.2 3 .9 4.3L9 12.4l-3.9 2.2.9-4.3-3.2-3 4.3-.5Z';
const TIERS = ['#97a0af', '#a05cff', '#1db8a6', '#2f7bff', '#ff3d5a', '#ffb020'];
const GIFTER_COLORS: Record<string, string> = { 1: '#8a63e8', 10: '#1db8a6', 25: '#2f7bff', 50: '#e5304b' };

/** Each badge's colour and glyph. A glyph is 18 wide and 18 high. */
const GLYPHS: Record<string, [color: string, glyph: string]> = {
  broadcaster: ['#e5304b', '<path d="M3.5 5.5h7v7h-7ZM11.5 8l3.5-2v6l-3.5-2Z" fill="#fff"/>'],
  staff: [
    '#22242f',
    '<path d="M5 13.5 11 7.5M9.8 5.2a3 3 0 1 1 3 3" stroke="#fff" stroke-width="2" fill="none"/>',
  ],
  lead_moderator: [
    '#0b8a4a',
    '<path d="M4 4l8.5 8.5M12.5 10l-2.5 2.5M14 4 5.5 12.5M5.5 10 8 12.5" stroke="#fff" stroke-width="1.7"/>',
  ],
  moderator: [
    '#12a65c',
    '<path d="M14 4 6.5 11.5M5 9.5 8.5 13M6 12l-2 2" stroke="#fff" stroke-width="2.2"/>',
  ],
  bot: [
    '#3d6fd8',
    '<path d="M4 7h10v7H4ZM8.3 3.5h1.4V7H8.3Z" fill="#fff"/><path d="M6 9.5h2v2H6ZM10 9.5h2v2h-2Z" fill="#3d6fd8"/>',
  ],
  vip: ['#d6249f', GEM],
  partner: ['#7a4dff', '<path d="M4.5 9.3 7.7 12.5 13.5 6" stroke="#fff" stroke-width="2.4" fill="none"/>'],
  founder: [
    '#6b3fd4',
    '<text x="9" y="13" text-anchor="middle" font-family="sans-serif" font-weight="800" font-size="11" fill="#fff">1</text>',
  ],
  nimbo: [
    '#2aa8ff',
    '<path d="M5.5 12.5a2.6 2.6 0 0 1 0-5 3.7 3.7 0 0 1 7-.5 2.8 2.8 0 0 1 .3 5.5Z" fill="#fff"/>',
  ],
  'sub-gifter': ['#f0803c', '<path d="M4 8h10v6H4ZM3.5 5.5h11V8h-11ZM8 5h2v9H8Z" fill="#fff"/>'],
  no_audio: [
    '#5b6070',
    '<path d="M4 7.5h2L9 5v8L6 10.5H4ZM11 7l3.5 4M14.5 7 11 11" stroke="#fff" fill="#fff" stroke-width="1.3"/>',
  ],
  'watch-streak': [
    '#ff6a2b',
    '<path d="M9 3q4.5 4.5 3.5 8A3.6 3.6 0 0 1 5.5 11q0-2 1.5-3.5Q8.5 9 9 3Z" fill="#fff"/>',
  ],
};

export function badge(set: string, version: string, channelColor?: string): string {
  let [color, glyph] = GLYPHS[set] ?? [colorFor(set.length), `<path d="${STAR}" fill="#fff"/>`];
  if (set === 'zibs') {
    color = TIERS[Math.min(version.length - 1, TIERS.length - 1)] ?? color;
    glyph = GEM;
  }
  if (set === 'sub-gifter') color = GIFTER_COLORS[version] ?? color;
  if (set === 'subscriber') {
    const months = Number(version);
    color = darker(channelColor ?? '#6b3fd4', months >= 12 ? 0.35 : 0.1);
    const rays =
      months >= 6 ? `<circle cx="9" cy="9" r="7.3" fill="none" stroke="${lighter(color, 0.5)}"/>` : '';
    glyph = `${rays}<path d="${STAR}" fill="${months >= 24 ? '#ffd23f' : '#fff'}"/>`;
  }
  return `<rect width="18" height="18" rx="3.5" fill="${color}"/>${glyph}`;
}
