/**
 * How long the app's script works on a phone: its release bytecode, in the phone's engine, as multiples of a reference
 * loop. `docs/performance.md` says what each figure is, and test/phone/hermes/README.md how to build the engine's host.
 *
 *   HERMES_HOST=… npm run bench phone
 *   BUILDS=old=FILE,new=FILE   compares Android builds, in turn
 *   ROUNDS=3                   6 by default; the figures are medians
 *   STEPS=tap                  some of tap, chat, single, fling, background
 *   PROFILE=FOLDER             writes profiles of one round; `bench/phone/profile.ts` sums them up
 */

import { BYTECODE, buildScript, HERMES_HOST, runInEngine } from '../test/phone/hermes/run';
import { readHostContract } from '../tools/host/contract';
import { median, report } from './harness';

const {
  BUILDS = `now=${BYTECODE.android}`,
  ROUNDS = '6',
  STEPS = 'tap,chat,single,fling,background',
  PROFILE,
} = process.env;

type Results = Record<string, number>;

async function main(): Promise<void> {
  if (!HERMES_HOST) return console.log('phone: HERMES_HOST names no host, so nothing is measured');
  const script = await buildScript('bench/phone/steps.ts');
  const contract = readHostContract();

  async function measure(bytecode: string, settings: string[]): Promise<Results> {
    const output = await runInEngine({ script, platform: 'android', bytecode, settings, contract });
    for (const fault of output.match(/^Fault: .*/gm) ?? []) console.log(fault);
    const result = /^RESULT (.*)/m.exec(output)?.[1];
    if (!result) throw new Error(output);
    return JSON.parse(result);
  }

  const steps = new Set(STEPS.split(','));
  // It leaves the card behind that the others tap, so it has a run of its own.
  const isFlung = steps.delete('fling');
  // It leaves other lines in chat than the steps after it expect.
  const isLeft = steps.delete('background');
  const builds = BUILDS.split(',').map((build) => build.split('=') as [name: string, file: string]);
  if (PROFILE) {
    for (const [, file] of builds) await measure(file, [...steps, `profile=${PROFILE}`]);
    return;
  }
  const rounds = new Map<string, Results[]>(builds.map(([name]) => [name, []]));
  for (let round = 0; round < Number(ROUNDS); round++) {
    for (const [name, file] of builds) {
      const results = await measure(file, [...steps]);
      const measureApart = async (figure: string, ...settings: string[]): Promise<number> =>
        (await measure(file, settings))[figure] ?? 0;
      if (steps.has('tap')) {
        // Only where touches interrupt renders does a long task mean a late answer to a touch.
        results.longest = await measureApart('longest', 'tap', 'interrupts');
        results['tap, 1,000 emotes'] = await measureApart('tap', 'tap', 'emotes');
        results['longest, 1,000 emotes'] = await measureApart('longest', 'tap', 'emotes', 'interrupts');
      }
      if (isFlung) results['longest task in a fling'] = await measureApart('fling', 'fling', 'interrupts');
      if (isLeft) {
        const figure = 'memory after 10,000 lines in the background';
        results[figure] = await measureApart(figure, 'tap', 'background');
      }
      rounds.get(name)?.push(results);
    }
  }
  for (const [name, all] of rounds) {
    console.log(`\n${name}`);
    for (const figure of Object.keys(all[0] ?? {})) {
      const value = median(all.map((results) => results[figure] ?? 0));
      if (figure === 'loop') report('a reference loop', `${value.toFixed(0)} ms`);
      else
        report(figure, figure.startsWith('memory') ? `${value.toFixed(1)} MB` : `${value.toFixed(2)} loops`);
    }
  }
}

await main();
