import { describe, inject, it } from 'vitest';
import { buildScript, HERMES_HOST, runInEngine } from './run';

const script = HERMES_HOST && (await buildScript('test/phone/hermes/walk.ts'));

describe.skipIf(!script).each(['android', 'ios'] as const)('%s', async (platform) => {
  if (!script) return;
  const run = { script, platform, contract: inject('hostContract') };
  const names = (await runInEngine(run)).trim().split('\n');
  // Each has an engine in a process of its own.
  it.concurrent.each(names)('opens in the phone’s engine without a fault: %s', async (name) => {
    await runInEngine({ ...run, settings: [name] });
  });
});
