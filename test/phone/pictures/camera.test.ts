import { mkdtempSync, readFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, it } from 'vitest';
import { findChromium } from '../../browser/browser';
import { withPhones } from '../phone';
import { takePicture } from './camera';

const phones = withPhones();

it.skipIf(!findChromium())('draws a screen with its pictures', async () => {
  const phone = phones.boot({ width: 320, fontScale: 1.5 });
  phone.start('VexoraRNFeed', { tab: 'live' });
  await phone.find('feed-stream-orla');
  const file = join(mkdtempSync(join(tmpdir(), 'pictures-')), 'feed.png');
  await takePicture(phone, file);
  const png = readFileSync(file);
  expect([png.readUInt32BE(16), png.readUInt32BE(20)]).toEqual([640, 1688]);
  // Without its content it has a tenth of that.
  expect(png.length).toBeGreaterThan(50_000);
});
