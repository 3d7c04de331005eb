/**
 * A name as searches compare it: without accents or letter case, so that "francais" finds "Français". By letter case alone,
 * "İlse", as a Turkish keyboard begins a text, wouldn't find "ilse".
 */
export const toSearchKey = (text: string): string =>
  text.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase();
