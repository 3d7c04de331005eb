/** Colours arrive as "1E90FF" or "#1E90FF"; names and "rgba(…)" stay as they are. */
export const formatColorHex = (value: string): string =>
  /^[0-9a-f]{3,6}$/i.test(value) ? `#${value}` : value;

/** The width of the accent on a framed line's edge. */
export const ACCENT_WIDTH = 4;
