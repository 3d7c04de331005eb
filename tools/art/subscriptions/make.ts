/** Makes the support panel's animations and built-in pictures: `npx tsx tools/art/subscriptions/make.ts`. */
import { writeFileSync } from 'node:fs';
import { ghost } from './ghosts';
import { GIFTS } from './gifts';
import { BADGE_PROGRESS, MARQUEE } from './marquee';
import { DEFAULT_BADGE, GLOW, ghostTile, KERNEL } from './pictures';

const SUPPORT = new URL('../../../app/screens/theatre/subscriptions/', import.meta.url);
const HEADER = '// Made by tools/art/subscriptions/make.ts. Do not edit.\n';

/** Writes a module of texts. Animations are JSON texts, which the app parses only when it shows them. */
function writeModule(name: string, entries: Record<string, string | object>): void {
  const lines = Object.entries(entries).map(
    ([key, value]) => `  ${key}: '${typeof value === 'string' ? value : JSON.stringify(value)}',\n`,
  );
  writeFileSync(
    new URL(`art/documents/${name}.ts`, SUPPORT),
    `${HEADER}export default {\n${lines.join('')}};\n`,
  );
}

writeModule('gifts', Object.fromEntries(GIFTS.map(({ count, document }) => [count, document])));
writeModule('ghosts', { light: ghost('Ghost light', '#772ce8'), dark: ghost('Ghost dark', '#bf94ff') });
writeModule('benefits', { ...MARQUEE, badgeProgress: BADGE_PROGRESS });
writeModule('pictures', { glow: GLOW, kernel: KERNEL, defaultBadge: DEFAULT_BADGE });
writeFileSync(new URL('assets/ghost-tile-white.png', SUPPORT), ghostTile(255));
writeFileSync(new URL('assets/ghost-tile-black.png', SUPPORT), ghostTile(0));
