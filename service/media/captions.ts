/**
 * The cues of the captioned channels, which repeat like their video. An empty cue is a pause. One ends with an empty line, as live
 * captions do while the next line is still to come.
 */
const SCRIPTS: Readonly<Record<string, readonly string[]>> = {
  orla: [
    'Good evening, and welcome back.',
    'We left off just before\nthe hard part.',
    'Chat says to go left.',
    'Chat has been wrong before.',
    '[laughs]\n',
    'All right, left it is.\nHold on to something.',
    '',
  ],
  juniper: [
    'Hello from the road!',
    'The light is lovely today,\nso we take the long way.',
    '[birds singing]',
    'Tell me if the wind gets too loud.',
    '',
  ],
};

const CUE_SECONDS = 3;

/** The master playlist's captions, if the channel has any. The video loops have no caption track of their own. */
export function captionTags(login: string): string[] {
  const cues = SCRIPTS[login];
  if (!cues) return [];
  const value = encodeURIComponent(JSON.stringify({ cueSeconds: CUE_SECONDS, cues }));
  return [`#EXT-X-SESSION-DATA:DATA-ID="vexora.captions",VALUE="${value}"`];
}
