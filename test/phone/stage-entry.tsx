import '../../native/install';
import '@formatjs/intl-pluralrules/locale-data/en.js';
import '@formatjs/intl-numberformat/locale-data/en.js';
import '@formatjs/intl-listformat/locale-data/en.js';
import '@formatjs/intl-relativetimeformat/locale-data/en.js';
import { AppRegistry, registerCallableModule, View } from 'react-native';
import { StageProviders } from '../stage/providers';
import type { Specimens } from '../stage/specimen';

/** Metro's `require.context`: bundles the matching files, and evaluates each on first use. */
declare const require: {
  context(
    folder: string,
    isRecursive: boolean,
    filter: RegExp,
  ): (file: string) => { default?: Specimens } | undefined;
};

const load = require.context('../stage/specimens', false, /^\.\/[\w-]+\.tsx$/);
/** A file's specimens. Metro reports a file that throws as it loads, and returns nothing for it. */
const specimensIn = (file: string): Specimens => load(`./${file}`)?.default ?? {};

function SpecimenSurface({ file, name }: { file: string; name: string }) {
  const Specimen = specimensIn(file)[name];
  if (!Specimen) throw new Error(`${file} has no specimen ${name}`);
  return (
    <StageProviders key={name} theme="dark">
      <View testID={`specimen-${name}`} style={{ padding: 16, gap: 12 }}>
        <Specimen />
      </View>
    </StageProviders>
  );
}

AppRegistry.registerComponent('Specimen', () => SpecimenSurface);
registerCallableModule('Stage', { namesIn: (file: string) => Object.keys(specimensIn(file)) });
