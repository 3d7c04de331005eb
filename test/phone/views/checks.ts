import { existsSync, readdirSync } from 'node:fs';
import { parse } from 'node:path';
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

const namesIn = (folder: string) =>
  new Set(readdirSync(folder, { recursive: true, encoding: 'utf8' }).map((file) => parse(file).name));

/** Whether the host has the file of a picture that the script names: Android by its resource, iOS by its path. */
function createPictureCheck(platform: Device['platform']): (uri: string) => boolean {
  if (platform === 'ios') return (uri) => existsSync(uri.replace('file://', 'dist/ios/vexora'));
  const resources = namesIn('dist/android/res');
  return (uri) => resources.has(uri);
}

/** Finds what a browser forgives and a phone doesn't. `checkUrl` gets the address of every image on the network. */
export function createViewChecks(
  { platform, faults }: Device,
  checkUrl: (url: string) => void,
): ViewBehaviour {
  const fonts = new Set(readdirSync('dist/android/assets/fonts'));
  const hasPicture = createPictureCheck(platform);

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
      for (const { uri } of props.source) {
        if (/^(https?:|\/)/.test(uri)) checkUrl(uri);
        else if (uri && !uri.startsWith('data:') && !hasPicture(uri)) faults.add('missing picture', uri);
      }
    },
  };
}
