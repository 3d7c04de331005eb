import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, inject, it } from 'vitest';
import { withPhones } from './phone';

const phones = withPhones();
const { modules, views, surfaces, launchInputs } = inject('hostContract');

/** A global of the web pages that the app opens, and the task that the guide names. */
const OTHER_NAMES = ['VexoraPlugins', 'VexoraPlayback'];
/** What the bundle looks for beside the contract: React Native's calls, and what only a module of script can have. */
const UNLISTED = /^(?:addListener|removeListeners|subscribe\w*|onRemoteCommand)$/;

it('the starter ships folders that the build writes', () => {
  const files = readdirSync('native/starter', { recursive: true, withFileTypes: true }).filter((entry) =>
    entry.isFile(),
  );
  const texts = files.map((file) => readFileSync(join(file.parentPath, file.name), 'utf8'));
  const folders = texts.join().match(/dist\/(?:android|ios)\/\w+/g);
  expect(folders).toHaveLength(3);
  expect(folders?.filter((folder) => !existsSync(folder))).toEqual([]);
});

it('iOS: on a disk that ignores case, what is copied into the application replaces none of its files', () => {
  const podfile = readFileSync('native/starter/ios/Podfile', 'utf8');
  const [, program = ''] = /^target '(\w+)'/m.exec(podfile) ?? [];
  const [, folder = ''] = /dist\/ios\/(\w+)/.exec(podfile) ?? [];
  const copied = readdirSync(`dist/ios/${folder}`, { recursive: true, encoding: 'utf8' });
  const files = [program, folder, ...copied.map((file) => join(folder, file))];
  expect(new Set(files.map((file) => file.toLowerCase())).size).toBe(files.length);
});

it('the bundle asks its host for all that the contract lists, and for nothing else', async () => {
  const parts = [...Object.values(modules), ...Object.values(views)].flatMap(({ comment: _, ...part }) =>
    Object.values(part),
  );
  const listed = [modules, views, surfaces, launchInputs, ...parts].flatMap(Object.keys);
  const script = readFileSync('dist/android/index.js', 'utf8');
  const words = new Set(script.match(/\w+/g));
  const isKnown = (name: string) => name.split(':').every((word) => words.has(word));
  expect(listed.filter((name) => !isKnown(name))).toEqual([]);
  const hostNames = Array.from(script.matchAll(/["'`](Vexora[A-Z][\w:]*)["'`]/g), ([, name = '']) => name);
  expect(hostNames.filter((name) => ![...OTHER_NAMES, ...listed].includes(name))).toEqual([]);

  const unlisted = new Set<string>();
  const hostModules = Object.fromEntries(
    Object.entries(modules).map(([name, { constants, methods }]) => {
      const get = (_target: object, member: string) => {
        if (!(member in constants || member in methods || UNLISTED.test(member)))
          unlisted.add(`${name}.${member}`);
      };
      return [name, new Proxy({}, { get })];
    }),
  );
  const phone = phones.boot({ hostModules });
  phone.start('VexoraRNFeed');
  await phone.find('feed-stream-orla');
  phone.start('VexoraRNTheatre', { channelLogin: 'orla' });
  await phone.see('Welcome to orla');
  expect([...unlisted]).toEqual([]);
});
