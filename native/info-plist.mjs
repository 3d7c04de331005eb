import { readdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

/** iOS has names of its own for two of our languages. */
const IOS_LANGUAGES = { no: 'nb', zh: 'zh-Hans' };

const listOf = (key, values) =>
  `<key>${key}</key><array>\n${values.map((value) => `  <string>${value}</string>\n`).join('')}</array>\n`;

const ORIENTATIONS = ['Portrait', 'LandscapeLeft', 'LandscapeRight'];

/** Writes what an iOS application must declare. `fontFolder` is a path in `folder`. */
export function writeInfoPlist(folder, fontFolder) {
  const fonts = readdirSync(join(folder, fontFolder)).map((file) => `${fontFolder}/${file}`);
  const languages = readdirSync('locales')
    .filter((file) => file.endsWith('.json'))
    .map((file) => file.replace('.json', ''))
    .map((language) => IOS_LANGUAGES[language] ?? language);
  const lists = [
    listOf('UIAppFonts', fonts),
    listOf('CFBundleLocalizations', ['en', ...languages]),
    listOf(
      'UISupportedInterfaceOrientations',
      ORIENTATIONS.map((name) => `UIInterfaceOrientation${name}`),
    ),
  ];
  const head = '<?xml version="1.0" encoding="UTF-8"?>';
  writeFileSync(
    join(folder, 'Info.plist'),
    `${head}\n<plist version="1.0"><dict>\n${lists.join('')}</dict></plist>\n`,
  );
}
