/*
 * Shows two callouts: a chat prompt of several pages that goes through the app's queue, and a
 * private callout rendered directly. A press on the button pushes an event, and the queue mounted
 * below it is where the prompt should appear. The providers around them supply the store, channel
 * and bridge.
 */
import { ChatPrivateCallout, type ChatPromptPage, pushCallout } from '#app/callouts';
import { Button, Layout } from '#app/components';
import { newGuid, noop } from '#app/platform';
import { CalloutBridgeProvider, MobilePrivateCalloutQueue } from '#app/screens/theatre/callouts';
import { ChannelProvider, TheatreStoreProvider } from '#app/theatre-session';
import { ORLA } from '../channel';
import type { Specimens } from '../specimen';

/**
 * Shared by the pages that lead on; the last page has "Done", which dismisses.
 */
const NEXT = { text: 'Next', navigation: 'next' } as const;
const PAGES: ChatPromptPage[] = [
  {
    heading: 'Help keep this chat kind',
    subheading: 'Three things worth knowing.',
    bannerPosition: 'top',
    art: 'armored-knight',
    primaryAction: NEXT,
    secondaryAction: { text: 'Not now', navigation: 'dismiss' },
  },
  {
    heading: 'No spoilers',
    subheading: 'Orla plays this for the first time.',
    bannerPosition: 'side',
    bannerColor: '#5a2230',
    art: 'halt',
    primaryAction: NEXT,
  },
  {
    heading: 'That is all. Have fun!',
    bannerPosition: 'side',
    art: 'armored-knight',
    primaryAction: { text: 'Done', navigation: 'dismiss' },
  },
];

function pushPrompt(): void {
  // A fresh id per press keeps two queued prompts apart. The key and the event must carry the same
  // one.
  const id = newGuid();
  pushCallout({ key: id, event: { type: 'chat-prompt', id, durationSeconds: 60, pages: PAGES } });
}

export default {
  'Chat prompt': () => (
    <TheatreStoreProvider>
      <ChannelProvider value={ORLA}>
        <CalloutBridgeProvider>
          <Layout gap="s0100">
            <Button variant="secondary" onPress={pushPrompt} testID="push-prompt">
              Queue a prompt
            </Button>
            <MobilePrivateCalloutQueue />
          </Layout>
        </CalloutBridgeProvider>
      </ChannelProvider>
    </TheatreStoreProvider>
  ),
  // The title contains a 60-letter word (3 letters, 20 times), which can't wrap at a space.
  ChatPrivateCallout: () => (
    <ChatPrivateCallout
      title={`A long notice wraps, even with ${'one'.repeat(20)} word`}
      pill={{ label: 'New', type: 'info' }}
      primaryAction={{ label: 'A button with a long label', onPress: noop }}
      onClose={noop}
      testID="long-callout"
    />
  ),
} satisfies Specimens;
