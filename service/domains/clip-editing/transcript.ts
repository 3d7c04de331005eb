import type { World, WorldClip } from '../../world';

const SPEECH =
  'Okay chat, watch this. I have practised it all week. Wait, wait, not like that! Did anybody see what just happened? Somebody clip it.'.split(
    ' ',
  );
const WORDS_PER_SECOND = 2;
const TRANSCRIBING_MS = 3_000;

/** Words belong to their place in the broadcast, so a trim keeps them in step with the video. */
export function transcriptOf(world: World, clip: WorldClip) {
  if (world.now() - Date.parse(clip.createdAt) < TRANSCRIBING_MS) return { isPending: true, words: [] };
  const first = clip.videoOffsetSeconds * WORDS_PER_SECOND;
  const words = Array.from({ length: clip.durationSeconds * WORDS_PER_SECOND }, (_, index) => ({
    text: SPEECH[(first + index) % SPEECH.length],
    startSeconds: index / WORDS_PER_SECOND,
    endSeconds: (index + 1) / WORDS_PER_SECOND,
  }));
  return { isPending: false, words };
}
