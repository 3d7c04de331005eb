/*
 * Runs the playhead without a view: its seeks go into an array, and positions are reported by
 * hand. `watch` begins the first load, and the tests then mix further loads, seeks and reports.
 * They check which reports get through and which seeks reach the view.
 */
import { expect, it } from 'vitest';
import { createPlayhead } from './playhead';

function watch() {
  const seeks: number[] = [];
  const playhead = createPlayhead((seconds) => seeks.push(seconds));
  /** The positions that get through. */
  const report = (...positions: number[]) =>
    positions.filter((position) => playhead.accept({ position, duration: 3600 }));
  playhead.onLoad('video');
  // `splice(0)` also empties the list, so a check sees only the seeks since the last one.
  return { ...playhead, report, sought: () => seeks.splice(0) };
}

it('createPlayhead returns to its place after a reload, also if that is paused, but not in another video', () => {
  const { onLoad, onReady, report, sought } = watch();
  expect([report(0.2, 40), sought()]).toEqual([[0.2, 40], []]);
  onLoad('video');
  // The target is 40, so 0.1 and 0.3 are dropped, and the first of them sends the seek. 39.5 is
  // within 2 seconds of it and becomes the new place.
  expect([report(0.1, 0.3, 39.5), sought()]).toEqual([[39.5], [40]]);
  onLoad('video');
  onReady();
  onReady();
  expect(sought()).toEqual([39.5]);
  onLoad('another');
  expect([report(0.1), sought()]).toEqual([[0.1], []]);
});

it('createPlayhead holds a seek until the video has loaded, and keeps the latest', () => {
  const { seek, onReady, report, sought } = watch();
  seek(500);
  seek(700);
  expect(sought()).toEqual([]);
  onReady();
  expect([sought(), report(0.2, 500, 700)]).toEqual([[700], [700]]);
  seek(0);
  expect([sought(), report(700.2, 0)]).toEqual([[0], [0]]);
});

it('createPlayhead waits for a slow seek, and gives up a lost one', () => {
  const { seek, onSeekCompleted, report } = watch();
  report(10);
  seek(500);
  expect(report(...Array(100).fill(10))).toEqual([]);
  // The hundred equal reports counted as one. 11 to 19 raise the count to the limit of 10, and 20
  // exceeds it.
  expect(report(...Array.from({ length: 12 }, (_, index) => 11 + index))).toEqual([20, 21, 22]);
  // It may end on a key frame before the target.
  seek(500);
  onSeekCompleted({ position: 493 });
  expect(report(493.2)).toEqual([493.2]);
});

it('createPlayhead waits for the last of several skips', () => {
  const { seek, onSeekCompleted, report } = watch();
  report(600);
  for (const target of [590, 580]) seek(target);
  // 590 is just within 10 seconds of the target 580, but nearer to the overtaken 590, so the wait
  // goes on.
  onSeekCompleted({ position: 590 });
  expect(report(590, 590.3)).toEqual([]);
  onSeekCompleted({ position: 577 });
  expect(report(577.2)).toEqual([577.2]);
});

it('createPlayhead ignores the last reports of the previous load, which come after the next has begun', () => {
  const { onLoad, onReady, onSeekCompleted, report, seek, sought } = watch();
  report(700);
  onLoad('video');
  // Without the check for late reports, 700.2 would pass for an arrival at 700.
  expect(report(700.2)).toEqual([]);
  onReady();
  expect([sought(), report(0.1, 700)]).toEqual([[700], [700]]);
  seek(900);
  onLoad('video');
  onSeekCompleted({ position: 900 });
  expect(report(900)).toEqual([]);
  sought();
  onReady();
  expect([sought(), report(900)]).toEqual([[900], [900]]);
  // A live stream reports no length, so nothing would correct the place that it begins with.
  onLoad('live');
  expect(report(900.2)).toEqual([]);
  // Had 900.2 been believed, this load would seek there once ready.
  onLoad('live');
  onReady();
  expect(sought()).toEqual([]);
});
