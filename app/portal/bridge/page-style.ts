/** Makes a page follow the system's text size, from 100 to 200 percent. */
export function buildTextSizeCSS(fontScale: number): string {
  const size = `${Math.round(Math.min(Math.max(fontScale, 1), 2) * 100)}% !important`;
  return `html { -webkit-text-size-adjust: ${size}; text-size-adjust: ${size}; }`;
}

/** Gives a page the background of the window or sheet around it. Panels of another theme inside the page keep theirs. */
export const buildPageColorCSS = (color: string): string =>
  `html, body { --color-background-body: ${color} !important; }`;
