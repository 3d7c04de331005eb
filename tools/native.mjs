/**
 * Builds the phone's bundles: Metro's minified script, then Hermes bytecode.
 *
 *   node tools/native.mjs [android] [ios] [--no-bytecode] [--stage]
 *
 * `--stage` also bundles the specimens of `test/stage/`, for the tests in `test/phone/`.
 */
import { execFile } from 'node:child_process';
import { mkdirSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { parseArgs, promisify } from 'node:util';
import { writeFonts } from '../native/fonts.mjs';
import { installPackages, runTool } from './install.mjs';

const { values: options, positionals } = parseArgs({
  allowPositionals: true,
  options: { 'no-bytecode': { type: 'boolean' }, stage: { type: 'boolean' } },
});

process.chdir(fileURLToPath(new URL('..', import.meta.url)));
installPackages();
runTool('tools/graphql/generate.ts');
const require = createRequire(import.meta.url);
const Metro = require(require.resolve('metro', { paths: [require.resolve('@react-native/metro-config')] }));
const reactNative = join(require.resolve('react-native/package.json'), '..');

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

const config = await Metro.loadConfig({ config: 'metro.config.cjs' });
config.reporter = { update() {} };

async function buildScript(entry, platform, name) {
  const { code, map } = await Metro.runBuild(config, {
    entry,
    platform,
    dev: false,
    minify: true,
    sourceMap: true,
    // The source map is a file beside the bundle.
    sourceMapUrl: `${name}.map`,
  });
  const script = join('dist', platform, name);
  writeFileSync(script, code);
  writeFileSync(`${script}.map`, map);
}

const runFile = promisify(execFile);

async function compile(script) {
  const bytecode = script.replace(/\.js$/, '.hbc');
  // With a source map, Hermes leaves its debug information out of the bytecode.
  const flags = ['-emit-binary', '-O', '-w', '-output-source-map'];
  await runFile(findHermes(), [...flags, '-out', bytecode, script]);
  // Hermes maps the bytecode to the script. Composed with Metro's map, this leads to the sources.
  const compose = join(reactNative, 'scripts', 'compose-source-maps.js');
  const map = `${bytecode}.map`;
  await runFile(process.execPath, [compose, `${script}.map`, map, '-o', map]);
  return bytecode;
}

const sizeOf = (path) => `${(statSync(path).size / 1e6).toFixed(2)} MB`;

const platforms = positionals.length > 0 ? positionals : ['android', 'ios'];
for (const platform of platforms) {
  const folder = join('dist', platform);
  // Bytecode from an earlier build must not be shipped for this one.
  rmSync(folder, { recursive: true, force: true });
  mkdirSync(folder, { recursive: true });
  writeFonts(join(folder, 'fonts'));
  await buildScript('native/index.ts', platform, 'index.js');
  if (options.stage && platform === 'android')
    await buildScript('test/phone/stage-entry.tsx', platform, 'stage.js');
}

// Metro uses all cores, Hermes one: only the compilers run side by side.
await Promise.all(
  platforms.map(async (platform) => {
    const script = join('dist', platform, 'index.js');
    const bytecode = options['no-bytecode'] ? 'no' : `${sizeOf(await compile(script))} of`;
    console.log(`${platform}: ${sizeOf(script)} of script, ${bytecode} bytecode`);
  }),
);

const emptyIn = (value, name) =>
  typeof value === 'object'
    ? Object.entries(value).flatMap(([key, inner]) => emptyIn(inner, name ? `${name}.${key}` : key))
    : value === ''
      ? [name]
      : [];
// A bundle for tests is never released.
if (!options.stage) {
  for (const name of emptyIn(JSON.parse(readFileSync('settings.json', 'utf8'))))
    console.warn(`${name} of settings.json is empty. A release needs it: see docs/host.md, "Settings".`);
}
