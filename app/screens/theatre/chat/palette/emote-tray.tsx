import { useState } from 'react';
import { EmotePickerTray, type EmoteTrayFrameProps } from '#app/emotes/picker';
import { useChannel, useChatHandle } from '#app/theatre-session';
import { PickerChestEntry } from '../chests';
import { usePaletteState } from '../gifs';
import { useChatInputData } from '../input-data';
import { useEmoteImagePrefetch, useEmoteRender } from '../room';
import { FollowerNotice } from './follower-notice';
import { LockedEmote } from './locked-emote';

/** Connects the emote picker to the chat input's data and to the composer. */
export function EmoteTray({ onOpenKeyboard, ...frame }: EmoteTrayFrameProps & { onOpenKeyboard(): void }) {
  const channelId = useChannel().id;
  const chat = useChatHandle();
  const render = useEmoteRender();
  const [emoteId, setEmoteId] = usePaletteState('unlockingEmote');
  const { isLoading, hasFailed, ...emotes } = useChatInputData((data) => ({
    sections: data.emoteSections,
    recents: data.emoteRecents,
    emotePickerSID: data.emotePickerSID,
    onRetry: data.retryEmotes,
    isLoading: data.emotesLoading,
    hasFailed: data.emotesError,
  }));
  useEmoteImagePrefetch({
    ...render,
    sections: emotes.sections,
    recents: emotes.recents,
    resetKey: channelId,
  });
  const status = hasFailed ? 'failed' : isLoading ? 'loading' : 'ready';
  // Sending an emote moves it to the front. While the picker is open, that would put another one under the finger.
  const [recents, setRecents] = useState<typeof emotes.recents>();
  if (!recents && status === 'ready') setRecents(emotes.recents);
  return (
    <EmotePickerTray
      {...frame}
      {...emotes}
      recents={recents ?? emotes.recents}
      status={status}
      generatedBy="chat_input"
      channelID={channelId}
      render={render}
      onSelectEmote={(token) => chat.insertText(`${token} `)}
      onBackspace={chat.backspace}
      onOpenKeyboard={onOpenKeyboard}
      unlocking={{
        emoteId,
        setEmoteId,
        renderView: ({ id }, close) => (
          <LockedEmote emoteId={id} onBack={close} onOpenKeyboard={onOpenKeyboard} />
        ),
      }}
      notice={<FollowerNotice />}
      navAccessory={<PickerChestEntry />}
    />
  );
}
