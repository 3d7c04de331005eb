import { useCallback, useState } from 'react';
import type { ChatGif } from '#app/chat';
import { ChatCardSheet, GifCard } from '#app/chat-lines';

/** The sheet that a tap on a message's GIF opens. `openGifSheet` is stable. */
export function useGifSheet() {
  const [shown, setShown] = useState<{ gif: ChatGif; visible: boolean } | null>(null);
  const openGifSheet = useCallback((gif: ChatGif) => setShown({ gif, visible: true }), []);
  const gifSheet = shown && (
    <ChatCardSheet
      visible={shown.visible}
      onRequestClose={() => setShown({ ...shown, visible: false })}
      accessibilityLabel={shown.gif.text}
      testID="chat-gif-sheet"
    >
      <GifCard url={shown.gif.url} text={shown.gif.text} />
    </ChatCardSheet>
  );
  return { openGifSheet, gifSheet };
}
