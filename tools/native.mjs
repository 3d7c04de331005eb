/** Builds the phone's bundles: Metro's bundle, minified, then Hermes bytecode. `node tools/native.mjs [android] [ios]` */
import { execFileSync } from 'node:child_process';
import { mkdirSync, readdirSync, statSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { writeFonts } from '../native/fonts.mjs';
import { installPackages } from './install.mjs';

process.chdir(fileURLToPath(new URL('..', import.meta.url)));
installPackages();
execFileSync('npx', ['--no-install', 'graphql-codegen', '--silent'], { stdio: 'inherit' });
const require = createRequire(import.meta.url);
const Metro = require(require.resolve('metro', { paths: [require.resolve('@react-native/metro-config')] }));

/** The compiler comes with react-native, one binary for each kind of machine. */
function findHermes() {
  const folder = join(
    require.resolve('hermes-compiler/package.json', {
      paths: [require.resolve('react-native/package.json')],
    }),
    '..',
    'hermesc',
  );
  const kind = { linux: 'linux64', darwin: 'osx', win32: 'win64' }[process.platform];
  const bin = readdirSync(folder).find((name) => name.startsWith(kind));
  return join(folder, bin, process.platform === 'win32' ? 'hermesc.exe' : 'hermesc');
}

const config = await Metro.loadConfig({ config: 'metro.config.cjs' });
config.reporter = { update() {} };
const platforms = process.argv.length > 2 ? process.argv.slice(2) : ['android', 'ios'];

for (const platform of platforms) {
  const folder = join('dist', platform);
  mkdirSync(folder, { recursive: true });
  const script = join(folder, 'index.js');
  const { code, map } = await Metro.runBuild(config, {
    entry: 'native/index.ts',
    platform,
    dev: false,
    minify: true,
    sourceMap: true,
    // Beside the bundle, not in it.
    sourceMapUrl: 'index.js.map',
  });
  writeFileSync(script, code);
  writeFileSync(`${script}.map`, map);
  const bytecode = join(folder, 'index.hbc');
  execFileSync(findHermes(), ['-emit-binary', '-O', '-w', '-out', bytecode, script], { stdio: 'inherit' });
  writeFonts(join(folder, 'fonts'));
  const size = (path) => `${(statSync(path).size / 1e6).toFixed(2)} MB`;
  console.log(`${platform}: ${size(script)} of script, ${size(bytecode)} of bytecode`);
}
