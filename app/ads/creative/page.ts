import { CREATIVE_STORAGE_JS } from './own-storage';
import { CREATIVE_FRAME_JS, CREATIVE_RELAY_JS } from './scripts';

/**
 * All that a creative may do, on phones and in the browser: run scripts. So it opens no dialog, window or download, uses
 * neither camera nor microphone, and has no address whose cookies or storage it could read.
 */
const CREATIVE_SANDBOX = 'allow-scripts';

const WHOLE = 'html,body{height:100%;margin:0;overflow:hidden}';
const FRAME = 'iframe{display:block;width:100%;height:100%;border:0}';

// No tag reaches past the next "<": in hostile markup, each search would run to the end.
const VIEWPORT = /<meta\s[^<>]*name=["']?viewport["'\s>][^<>]*/i;

/** The viewport that the creative asks for. A frame can't have one, so the page around it does. */
function viewportOf(html: string): string {
  const width = /width=(\d+)/i.exec(VIEWPORT.exec(html)?.[0] ?? '')?.[1];
  return width ? `width=${width}` : 'width=device-width,initial-scale=1';
}

const escapeAttribute = (text: string) => text.replaceAll('&', '&amp;').replaceAll('"', '&quot;');

/** A page that shows an advertiser's HTML in a frame of its own. It fills the web view. */
export function creativePage(html: string): string {
  const creative = `<script>${CREATIVE_STORAGE_JS}${CREATIVE_FRAME_JS}</script><style>${WHOLE}</style>${html}`;
  return `<!doctype html><meta name="viewport" content="${viewportOf(html)}"><style>${WHOLE}${FRAME}</style>
<script>${CREATIVE_RELAY_JS}</script><iframe sandbox="${CREATIVE_SANDBOX}" srcdoc="${escapeAttribute(creative)}"></iframe>`;
}
