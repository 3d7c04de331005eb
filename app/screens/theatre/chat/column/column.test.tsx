/*
 * Checks where `useColumnChatButtons` puts the buttons for each value of the experiment's flag. A
 * small component renders both results of the hook within the contexts that the buttons read, and
 * the table varies the flag and the inputs.
 */
import { screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { noop } from '#app/platform';
import { ChannelProvider, TheatreSubscribeContext } from '#app/theatre-session';
import { CHANNEL, createTestPlatform, renderWithProviders, testChannel } from '#test/kit';
import { ChatColumnHeader } from './column-header';
import { type ColumnChatButtonsInput, useColumnChatButtons } from './use-column-chat-buttons';

const channel = testChannel();
/**
 * A viewer who can subscribe but hasn't, so that a placed row holds both buttons.
 */
const subscribe = {
  canSubscribe: true,
  isSubscribed: false,
  canBuyNextTier: true,
  openSubscribePanel: noop,
  openSubscribePanelAtTier: noop,
};

/**
 * The defaults allow buttons in either place; a row of the table overrides just what it tests.
 */
function Column(input: Partial<ColumnChatButtonsInput>) {
  const { chatHeader, videoOverlay } = useColumnChatButtons({
    eligible: true,
    channel: CHANNEL,
    controlsVisible: false,
    adPlaying: false,
    chatLabel: <ChatColumnHeader />,
    ...input,
  });
  return (
    <ChannelProvider value={channel}>
      <TheatreSubscribeContext value={subscribe}>
        {chatHeader}
        {videoOverlay}
      </TheatreSubscribeContext>
    </ChannelProvider>
  );
}

it.each([
  ['treatment_chat_header', { controlsVisible: true }, ['column-chat-header-buttons']],
  ['treatment_chat_header', { channel: null }, []],
  ['treatment_chat_header', { eligible: false }, []],
  ['treatment_video_overlay', {}, ['column-chat-sub-buttons']],
  ['treatment_video_overlay', { controlsVisible: true }, []],
  ['treatment_video_overlay', { adPlaying: true }, []],
  ['something_else', {}, []],
])('useColumnChatButtons: %s with %j puts the buttons in %j', (treatment, input, places) => {
  const { platform } = createTestPlatform({ flags: { pemmaro_colchat_sub_button: treatment } });
  renderWithProviders(<Column {...input} />, { platform });
  // Throws if the label is missing, so every row also proves that the header keeps it, with or
  // without buttons.
  screen.getByText('CHAT');
  expect(screen.queryAllByTestId(/^column-chat-/).map(({ dataset }) => dataset.testid)).toEqual(places);
  // Follow and subscribe make two buttons per place: 2 for one place and 0 for none, which also
  // rules out strays elsewhere.
  expect(screen.queryAllByTestId(/^support-(follow|subscribe)$/)).toHaveLength(2 * places.length);
});
