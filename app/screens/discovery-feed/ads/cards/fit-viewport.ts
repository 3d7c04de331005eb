// No tag reaches past the next "<": in hostile markup, each search would run to the end.
const HAS_VIEWPORT = /<meta\s[^<>]*name=["']?viewport["'\s>]/i;
const HEAD = /<head(\s[^<>]*)?>/i;
const HTML = /<html(\s[^<>]*)?>/i;

/** Gives a creative a viewport of this width, unless it declares its own. */
export function withFitViewportWidth(html: string, width: number): string {
  if (!Number.isFinite(width) || width <= 0 || HAS_VIEWPORT.test(html)) return html;
  const meta = `<meta name="viewport" content="width=${Math.round(width)}">`;
  if (HEAD.test(html)) return html.replace(HEAD, `$&${meta}`);
  return HTML.test(html) ? html.replace(HTML, `$&<head>${meta}</head>`) : `<head>${meta}</head>${html}`;
}
