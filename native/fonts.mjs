import { copyFileSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { join } from 'node:path';

/** The families that the theme names. `browser/fonts.css` has the same. */
const FONTS = {
  'Inter-Regular': 'inter/400Regular/Inter_400Regular.ttf',
  'Inter-SemiBold': 'inter/600SemiBold/Inter_600SemiBold.ttf',
  'RoobertVX-Regular': 'bricolage-grotesque/500Medium/BricolageGrotesque_500Medium.ttf',
  'RoobertVX-Medium': 'bricolage-grotesque/600SemiBold/BricolageGrotesque_600SemiBold.ttf',
  'Roobert-Bold': 'bricolage-grotesque/700Bold/BricolageGrotesque_700Bold.ttf',
};

/**
 * The italics of the body text. Android finds them by the file's suffix, iOS by the family inside. For a weight of 700 or
 * more Android wants a file too, and else takes the system's font: styles name a bold family instead.
 */
const ITALICS = {
  'Inter-Regular': 'inter/400Regular_Italic/Inter_400Regular_Italic.ttf',
  'Inter-SemiBold': 'inter/600SemiBold_Italic/Inter_600SemiBold_Italic.ttf',
};

const POSTSCRIPT_NAME = 6;

/** Writes the name by which iOS finds a font over the one in the file, which must not be shorter. */
function rename(font, name) {
  const tables = Array.from({ length: font.readUInt16BE(4) }, (_, at) => 12 + at * 16);
  const entry = tables.find((at) => font.toString('latin1', at, at + 4) === 'name');
  const table = font.readUInt32BE(entry + 8);
  const texts = table + font.readUInt16BE(table + 4);
  for (let at = 0; at < font.readUInt16BE(table + 2); at++) {
    const record = table + 6 + at * 12;
    if (font.readUInt16BE(record + 6) !== POSTSCRIPT_NAME) continue;
    const text = Buffer.from(name, 'utf16le').swap16();
    if (text.length > font.readUInt16BE(record + 8)) throw new Error(`No room for the name ${name}`);
    text.copy(font, texts + font.readUInt16BE(record + 10));
    font.writeUInt16BE(text.length, record + 8);
  }
}

/** Puts the fonts beside the bundle: Android finds them by the name of the file, iOS by the one inside. */
export function writeFonts(folder) {
  mkdirSync(folder, { recursive: true });
  const { resolve } = createRequire(import.meta.url);
  for (const [family, file] of Object.entries(FONTS)) {
    const font = readFileSync(resolve(`@expo-google-fonts/${file}`));
    rename(font, family);
    writeFileSync(join(folder, `${family}.ttf`), font);
  }
  for (const [family, file] of Object.entries(ITALICS)) {
    copyFileSync(resolve(`@expo-google-fonts/${file}`), join(folder, `${family}_italic.ttf`));
  }
}
