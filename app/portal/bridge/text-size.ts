/** Makes a page follow the system's text size, from 100 to 200 percent. */
export function buildTextSizeCSS(fontScale: number): string {
  const size = `${Math.round(Math.min(Math.max(fontScale, 1), 2) * 100)}% !important`;
  return `html { -webkit-text-size-adjust: ${size}; text-size-adjust: ${size}; }`;
}
