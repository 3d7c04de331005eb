import { readdirSync } from 'node:fs';
import type { Device } from '../runtime/device';
import type { ViewBehaviour } from './screen';
import type { NativeView } from './tree';

/** A text style, which spans inherit from the text around them. */
const inherited = (view: NativeView, style: string): unknown =>
  view.props[style] ?? (view.parent?.isText ? inherited(view.parent, style) : undefined);

/** The file in which Android looks for a text's face. */
function fontFileOf(view: NativeView, family: string): string {
  const weight = inherited(view, 'fontWeight');
  const isBold = weight === 'bold' || Number(weight) >= 700;
  const isItalic = inherited(view, 'fontStyle') === 'italic';
  return `${family}${isBold ? '_bold' : ''}${isItalic ? '_italic' : ''}.ttf`;
}

/** Finds what a browser forgives and a phone doesn't. `checkUrl` gets the address of every image. */
export function createViewChecks(
  { platform, faults }: Device,
  fontFolder: string,
  checkUrl: (url: string) => void,
): ViewBehaviour {
  const fonts = new Set(readdirSync(fontFolder));

  function checkFont(view: NativeView): void {
    const family = String(inherited(view, 'fontFamily'));
    const file = fontFileOf(view, family);
    if (fonts.has(`${family}.ttf`) && !fonts.has(file)) {
      faults.add('missing font', `Android shows "${view.text}" in the system font, for want of ${file}`);
    }
  }

  return {
    onProps(view) {
      const { parent, props } = view;
      if (view.name === 'RCTRawText' && !parent?.isText && !parent?.isTextInput) {
        faults.add('text outside <Text>', `"${view.text}" in ${parent?.name}`);
      }
      if (platform === 'android' && (view.isText || view.isTextInput)) checkFont(view);
      if (!view.name.includes('Image') || !Array.isArray(props.source)) return;
      for (const { uri } of props.source) if (/^https?:/.test(uri)) checkUrl(uri);
    },
  };
}
