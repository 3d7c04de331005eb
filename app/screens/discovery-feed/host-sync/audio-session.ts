import { useEffect, useState } from 'react';
import { feedAudioSession } from '#app/host';
import { noop } from '#app/platform';
import { feedMuted } from '#app/settings';
import { useStorage } from '#app/storage';

/** Drives the host's audio session one call at a time, so that a quick hide and show stops before it starts. */
function createAudioSessionDriver() {
  let chain = Promise.resolve();
  let session: { handle: string } | null = null;
  let isUnmuted = false;
  const append = (step: () => Promise<void>) => {
    chain = chain.then(step).catch(noop);
  };
  async function begin(): Promise<void> {
    session ??= { handle: await feedAudioSession.startMainAudio() };
  }
  return {
    start: () => append(begin),
    stop: () =>
      append(async () => {
        // The next session starts muted, even if this one didn't start or doesn't stop.
        isUnmuted = false;
        if (!session) return;
        const { handle } = session;
        session = null;
        await feedAudioSession.stopAudio(handle);
      }),
    setMuted: (isMuted: boolean) =>
      append(async () => {
        if (isMuted !== isUnmuted) return;
        // The phone may have refused it at first, as during a call.
        if (!isMuted) await begin().catch(noop);
        await (isMuted ? feedAudioSession.muteMainAudio() : feedAudioSession.unmuteMainAudio());
        isUnmuted = !isMuted;
      }),
  };
}

/** Holds the host's audio session while the feed is visible, and the audio focus while it has sound. */
export function FeedHostAudioSync({ feedVisible }: { feedVisible: boolean }) {
  const { value: isMuted } = useStorage(feedMuted);
  const [driver] = useState(createAudioSessionDriver);
  useEffect(() => {
    if (!feedVisible) return;
    driver.start();
    return driver.stop;
  }, [driver, feedVisible]);
  useEffect(() => {
    if (feedVisible) driver.setMuted(isMuted);
  }, [driver, feedVisible, isMuted]);
  return null;
}
