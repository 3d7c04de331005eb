/**
 * Builds all that a host needs into `dist/`: the bundles with their fonts and pictures, the contract, the libraries and
 * the guide.
 *
 *   node tools/native.mjs [android] [ios] [--service URL] [--no-bytecode] [--stage]
 *
 * A release is compiled to Hermes bytecode. With `--service` it is a development build instead, a plain script that uses
 * the stand-in service at that address. `--stage` also bundles the specimens of `test/stage/`, for the tests in
 * `test/phone/`.
 */
import { execFile } from 'node:child_process';
import { copyFileSync, mkdirSync, readdirSync, readFileSync, renameSync, rmSync, statSync } from 'node:fs';
import { createRequire } from 'node:module';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { parseArgs, promisify } from 'node:util';
import { writeFonts } from '../native/fonts.mjs';
import { writeInfoPlist } from '../native/info-plist.mjs';
import { installPackages, runTool } from './install.mjs';
import { savePictures, startMetro } from './metro/bundle.mjs';

const { values: options, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    service: { type: 'string' },
    'no-bytecode': { type: 'boolean' },
    stage: { type: 'boolean' },
  },
});

process.chdir(fileURLToPath(new URL('..', import.meta.url)));
installPackages();
runTool('tools/graphql/generate.ts');
const require = createRequire(import.meta.url);
const reactNative = join(require.resolve('react-native/package.json'), '..');

const runFile = promisify(execFile);

/** The compiler comes with react-native, one binary for each kind of machine. */
function findHermes() {
  const folder = join(
    require.resolve('hermes-compiler/package.json', { paths: [reactNative] }),
    '..',
    'hermesc',
  );
  const kind = { linux: 'linux64', darwin: 'osx', win32: 'win64' }[process.platform];
  const bin = readdirSync(folder).find((name) => name.startsWith(kind));
  return join(folder, bin, process.platform === 'win32' ? 'hermesc.exe' : 'hermesc');
}

const isDevelopment = options.service !== undefined;
// With a HERMES_HOST the phone's tests also run the bytecode, so they need it despite their --no-bytecode.
const isCompiled = !options['no-bytecode'] || Boolean(process.env.HERMES_HOST);
// For metro.config.cjs, which puts it into the script.
if (isDevelopment) process.env.VEXORA_SERVICE = new URL(options.service).origin;

// Beside the bundles, which take far longer.
const hostFiles = runFile(process.execPath, ['--import', 'tsx', 'tools/host/write.ts']);

/** What a host embeds, where each system looks for it. */
const EMBEDDED = {
  android: { bundle: 'assets/index.android.bundle', fonts: 'assets/fonts', pictures: 'res' },
  ios: { bundle: 'script/main.jsbundle', fonts: 'script/fonts', pictures: 'script' },
};

const platforms = positionals.length > 0 ? positionals : ['android', 'ios'];

/** What each file still needs, by its path. */
const remaining = new Map();
let reported = '';
const progress = setInterval(() => {
  const report = [...remaining].map(([file, work]) => `${file}: ${work}`).join(', ');
  if (report !== reported) console.log(report);
  reported = report;
}, 10_000);

const metro = await startMetro({ isDevelopment });

async function bundle(entry, platform, name) {
  const file = join('dist', platform, name);
  remaining.set(file, 'bundling');
  const bundled = await metro.bundle(entry, platform, name, (files) =>
    remaining.set(file, `${files} files left to transform`),
  );
  remaining.delete(file);
  return bundled;
}

async function compile(script, bytecode) {
  remaining.set(bytecode, 'compiling');
  // With a source map, Hermes leaves its debug information out of the bytecode.
  const flags = ['-emit-binary', '-O', '-w', '-output-source-map'];
  await runFile(findHermes(), [...flags, '-out', bytecode, script]);
  // Hermes maps the bytecode to the script. Composed with Metro's map, this leads to the sources.
  const compose = join(reactNative, 'scripts', 'compose-source-maps.js');
  const map = `${bytecode}.map`;
  await runFile(process.execPath, [compose, `${script}.map`, map, '-o', map]);
  // Out of the folder that is shipped.
  renameSync(map, join(dirname(script), 'bytecode.map'));
  remaining.delete(bytecode);
  return bytecode;
}

const sizeOf = (path) => `${(statSync(path).size / 1e6).toFixed(2)} MB`;

const compiled = [];
for (const platform of platforms) {
  const folder = join('dist', platform);
  // Bytecode from an earlier build must not be shipped for this one.
  rmSync(folder, { recursive: true, force: true });
  mkdirSync(folder, { recursive: true });
  const embedded = EMBEDDED[platform];
  writeFonts(join(folder, embedded.fonts));
  if (platform === 'ios') writeInfoPlist(folder, embedded.fonts);
  const { script, pictures } = await bundle('native/index.ts', platform, 'index.js');
  await savePictures(pictures, platform, join(folder, embedded.pictures));
  console.log(`${script}: ${sizeOf(script)}`);
  const shipped = join(folder, embedded.bundle);
  if (isDevelopment) copyFileSync(script, shipped);
  // Beside the next bundle.
  else if (isCompiled) compiled.push(compile(script, shipped));
}
if (options.stage && platforms.includes('android'))
  await bundle('test/phone/stage-entry.tsx', 'android', 'stage.js');
await metro.end();
for (const bytecode of await Promise.all(compiled)) console.log(`${bytecode}: ${sizeOf(bytecode)}`);
clearInterval(progress);
await hostFiles;

/** The values that nobody has filled in, by their paths. */
const unfilledIn = (value, path = []) =>
  typeof value === 'object'
    ? Object.entries(value).flatMap(([key, inner]) => unfilledIn(inner, [...path, key]))
    : value === '' || /\.example\b/.test(value)
      ? [path.join('.')]
      : [];
// Neither a bundle for tests nor one for development is ever released.
if (!options.stage && !isDevelopment) {
  const unfilled = unfilledIn(JSON.parse(readFileSync('settings.json', 'utf8')));
  if (unfilled.length > 0)
    console.warn(
      `A release needs values in settings.json that are empty or end in ".example": ${unfilled.join(', ')}`,
    );
}
