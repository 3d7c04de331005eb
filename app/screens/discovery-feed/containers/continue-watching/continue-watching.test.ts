import { expect, it, vi } from 'vitest';
import { peekPlayhead, rememberPlayhead } from './playheads';
import { createResumeSeek } from './resume-seek';

function resumeAt(seconds: number) {
  const playhead = { current: seconds };
  const [seek, onSettled] = [vi.fn(), vi.fn()];
  const resume = createResumeSeek(playhead, seek, onSettled);
  const play = (...positions: number[]) => {
    for (const position of positions) resume.onProgress({ position, duration: 3723 });
  };
  return { ...resume, playhead, seek, onSettled, play };
}

it('createResumeSeek keeps the playhead until playback advances near it, also after a reload', () => {
  const { play, playhead, seek, onSettled, onSeekCompleted, restart } = resumeAt(754);
  play(0.2, 0.4);
  onSeekCompleted();
  play(0.6, 753, 753);
  expect([playhead.current, onSettled.mock.calls.length]).toEqual([754, 0]);
  play(753.3, 760);
  expect(onSettled).toHaveBeenCalledOnce();
  restart();
  play(0.2);
  expect([playhead.current, seek.mock.calls]).toEqual([760, [[754], [760]]]);
});

it('createResumeSeek gives up a target that is never reached', () => {
  const { play, playhead, onSeekCompleted } = resumeAt(754);
  play(0.2);
  onSeekCompleted();
  play(...Array.from({ length: 20 }, (_, second) => second + 1));
  expect(playhead.current).toBe(20);
});

it.each([0, 3723])('createResumeSeek plays from the beginning at playhead %i', (seconds) => {
  const { play, seek, playhead } = resumeAt(seconds);
  play(0.2);
  expect([seek.mock.calls, playhead.current]).toEqual([[], 0.2]);
});

it('peekPlayhead ignores a playhead that is older than the resume point', () => {
  rememberPlayhead('v', { seconds: 800, nodePosition: 754 });
  expect([peekPlayhead('v', 754), peekPlayhead('v', 900)]).toEqual([800, undefined]);
});
