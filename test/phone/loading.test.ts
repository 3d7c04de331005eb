import { expect, it } from 'vitest';
import { type Phone, withPhones } from './phone';
import { bundleOf } from './runtime/bundle';

const phones = withPhones();

/** Counts modules by their folders, the largest first, to show where a new import came from. */
function countByFolder(ids: number[]): string {
  const { modules } = bundleOf('android');
  const counts = new Map<string, number>();
  for (const id of ids) {
    const folder = modules[id]?.path.split('/').slice(0, 3).join('/') ?? '';
    counts.set(folder, (counts.get(folder) ?? 0) + 1);
  }
  const sorted = [...counts].sort(([, a], [, b]) => b - a);
  return sorted.map(([folder, count]) => `${count} ${folder}`).join('\n');
}

async function expectModules(phone: Phone, limit: number, step: () => Promise<unknown>): Promise<void> {
  const before = new Set(phone.modules.run);
  await step();
  const ran = [...phone.modules.run].filter((id) => !before.has(id));
  expect(ran.length, ran.length > limit ? countByFolder(ran) : '').toBeLessThanOrEqual(limit);
}

const preloaded = (phone: Phone, screen: string) =>
  phone.until(() => expect(phone.modules.hasPreloaded(screen)).toBe(true));

it('the feed’s first card runs few modules, and a tap on it hardly any', async () => {
  const phone = phones.boot();
  const { size } = phone.modules.run;
  await expectModules(phone, 1600 - size, async () => {
    phone.start('VexoraRN');
    await phone.find('feed-stream-orla');
  });
  await preloaded(phone, 'Theatre');
  await expectModules(phone, 260, async () => {
    await phone.tap('feed-stream-orla');
    await phone.see('Welcome to orla');
  });
});

it('the warm-up surface runs most of what the feed needs', async () => {
  const phone = phones.boot();
  phone.start('VexoraRNWarmup');
  await preloaded(phone, 'DiscoveryFeed');
  await expectModules(phone, 350, async () => {
    phone.start('VexoraRNFeed');
    await phone.find('feed-stream-orla');
  });
});

it('the script without its translations has at most 17.5 MB', () => {
  const sizes = bundleOf('android').modules.map(({ path, size }) => (path.startsWith('locales/') ? 0 : size));
  expect(sizes.reduce((sum, size) => sum + size, 0)).toBeLessThanOrEqual(17_500_000);
});
