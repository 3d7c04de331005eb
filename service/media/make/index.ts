/**
 * Makes the loops in `files/`: `npx tsx service/media/make`. Needs ffmpeg and Chromium. The results are in the
 * repository, so only a change of the pictures needs this.
 */
import { execFileSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { Page } from 'playwright-core';
import { launchBrowser } from '../../../test/browser/browser';
import { FRAGMENT_SECONDS, LOOP_SECONDS, loopName, RENDITIONS, SCENES } from '../catalogue';
import { shiftFragment, splitFragments, timescalesOf } from '../fmp4';

const here = fileURLToPath(new URL('.', import.meta.url));
const files = join(here, '..', 'files');
const FRAMES_PER_SECOND = 30;
const frameCount = LOOP_SECONDS * FRAMES_PER_SECOND;

// A soft chord and a tick a second. Every tone swings a whole number of times in a loop, so that no seam is heard.
const tones = [110, 164.75, 220, 277.25, 329.625].map((hertz) => `sin(2*PI*${hertz}*t)`).join('+');
const sound = `0.045*(0.7+0.3*sin(PI*t/2))*(${tones})+0.12*sin(2*PI*880*t)*exp(-28*mod(t,1))`;

async function drawFrames(page: Page, scene: string, size: string, folder: string): Promise<void> {
  const [width, height] = size.split('x');
  for (let frame = 0; frame < frameCount; frame++) {
    const picture = await page.evaluate<string>(
      `drawFrame('${scene}', ${width}, ${height}, ${frame / frameCount}, ${LOOP_SECONDS})`,
    );
    const name = `${String(frame).padStart(4, '0')}.jpg`;
    writeFileSync(join(folder, name), Buffer.from(picture.slice(picture.indexOf(',') + 1), 'base64'));
  }
}

/** Encodes the loop three times in a row and keeps the middle one: its ends fit each other. */
function encode(output: string, input: string[], codec: string[]): void {
  const encoded = join(tmpdir(), `vexora-${process.pid}.mp4`);
  execFileSync('ffmpeg', [
    ...['-y', '-loglevel', 'error', ...input],
    ...['-f', 'lavfi', '-i', `aevalsrc=${sound.replaceAll(',', '\\,')}:s=48000`],
    ...[...codec, '-c:a', 'aac', '-b:a', '32k', '-ac', '1', '-t', String(LOOP_SECONDS * 3)],
    ...['-use_editlist', '0', '-movflags', '+frag_keyframe+empty_moov+default_base_moof', encoded],
  ]);
  const { init, fragments } = splitFragments(readFileSync(encoded));
  rmSync(encoded);
  const count = LOOP_SECONDS / FRAGMENT_SECONDS;
  const timescales = timescalesOf(init);
  const loop = fragments.slice(count, count * 2);
  writeFileSync(
    join(files, output),
    Buffer.concat([init, ...loop.map((fragment) => shiftFragment(fragment, -LOOP_SECONDS, timescales))]),
  );
}

mkdirSync(files, { recursive: true });
const browser = await launchBrowser();
const page = await browser.newPage();
await page.addScriptTag({ path: join(here, 'scenes.js') });
for (const scene of SCENES) {
  for (const group of ['landscape', 'portrait'] as const) {
    const frames = mkdtempSync(join(tmpdir(), 'vexora-frames-'));
    await drawFrames(page, scene, group === 'landscape' ? '1280x720' : '720x1280', frames);
    const input = [
      '-stream_loop',
      '2',
      '-framerate',
      String(FRAMES_PER_SECOND),
      '-i',
      join(frames, '%04d.jpg'),
    ];
    for (const { name, width, height, quality } of RENDITIONS[group]) {
      encode(`${loopName(scene, group, name)}.mp4`, input, [
        ...['-vf', `scale=${width}:${height}:flags=lanczos`, '-pix_fmt', 'yuv420p'],
        ...[
          '-c:v',
          'libx264',
          '-preset',
          'slow',
          '-tune',
          'animation',
          '-profile:v',
          'main',
          '-crf',
          String(quality),
          '-bf',
          '0',
        ],
        ...['-g', String(FRAGMENT_SECONDS * FRAMES_PER_SECOND), '-sc_threshold', '0'],
      ]);
    }
    rmSync(frames, { recursive: true });
    console.log(`${scene}, ${group}`);
  }
}
await browser.close();
