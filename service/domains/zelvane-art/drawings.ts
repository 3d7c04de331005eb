/*
 * Holds the shapes of a chest and a gift, and draws a conductor's badge. The two shapes are bare
 * fragments for a 56 by 56 view box, which their user has to wrap in an svg element; the badge
 * states its own size.
 */
import type { Picture } from '../../part';

/**
 * Later paths paint over earlier ones, so the bands and the lock come after the box and the lid.
 */
export const CHEST = `<path d="M5 26h46v20a4 4 0 0 1-4 4H9a4 4 0 0 1-4-4Z" fill="#14706f"/><path d="M5 43h46v3a4 4 0 0 1-4 4H9a4 4 0 0 1-4-4Z" fill="#0d5453"/><path d="M5 24v-4C5 13 10 9 17 9h22c7 0 12 4 12 11v4Z" fill="#1f9e9a"/><path d="M19 12h18v3H19Z" fill="#5eead4"/><path d="M11 10h5v40h-5ZM40 10h5v40h-5ZM3 22h50v5H3ZM22 21h12v12l-6 5-6-5Z" fill="#f5b93c"/><path d="m28 25 3 4-3 4-3-4Z" fill="#8514a1"/>`;

export const GIFT = `<rect x="9" y="26" width="38" height="26" rx="3" fill="#528bff"/><path d="M9 28h38v4H9Z" fill="#3466d1"/><rect x="6" y="18" width="44" height="11" rx="3" fill="#7cabff"/><path d="M24 18h8v34h-8Z" fill="#ffc53d"/><path d="M28 17C22 1 8 8 15 15q4 3 13 2c6-16 20-9 13-2q-4 3-13 2" fill="none" stroke="#ffc53d" stroke-width="4" stroke-linejoin="round"/>`;

const BADGE_COLORS = new Map([
  ['subs', '#9b33b8'],
  ['zibs', '#14857f'],
]);

/** A conductor's cap, on the colour of the source. */
export const conductorBadge: Picture = (source) => {
  // Sources are matched in lower case, and an unknown one gives no picture.
  const color = BADGE_COLORS.get(source);
  if (!color) return null;
  const body = `<rect width="18" height="18" rx="3" fill="${color}"/><path d="M2.5 6.5Q9 1.5 15.5 6.5L13.5 10h-9Z" fill="#fff"/><path d="M4.5 10h9v1.5h-9Z" fill="#ffc53d"/><path d="M4.5 11.5h9Q13 14.5 9 14.5t-4.5-3" fill="#1c191f"/><circle cx="9" cy="7.2" r="1.2" fill="${color}"/>`;
  return { width: 18, height: 18, body };
};
