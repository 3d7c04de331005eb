/*
 * Stacks the chat sections for the one channel that WithChannel passes to its render function. The
 * callout queue and the chat input value are provided above all the sections, so a section that
 * reads either one shares it with its neighbours.
 */
import { ChatInputValueProvider } from '#web/features/chat';
import { PrivateCalloutQueueProvider } from '#web/features/chat-private-callouts';
import { WithChannel } from '../../scene';
import { Callouts } from './callouts';
import { ChatInput } from './chat-input';
import { Cheers } from './cheers';
import { MoneyBanners } from './money-banners';
import { OptIn } from './opt-in';
import { GifSettings, LegendaryEmotes } from './pickers';
import { Polls } from './polls';
import { Stagemate } from './stagemate';

/**
 * Polls is keyed by channel ID because its hook keeps the last pushed poll in state; without the
 * remount, that poll would still show after a switch to another channel.
 */
export default function ChatScene() {
  return (
    <WithChannel>
      {(channel) => (
        <PrivateCalloutQueueProvider channelLogin={channel.login}>
          <ChatInputValueProvider>
            <Callouts channel={channel} />
            <MoneyBanners channel={channel} />
            <ChatInput channel={channel} />
            <Polls key={channel.id} channel={channel} />
            <Stagemate channel={channel} />
            <Cheers />
            <LegendaryEmotes channel={channel} />
            <GifSettings channel={channel} />
            <OptIn />
          </ChatInputValueProvider>
        </PrivateCalloutQueueProvider>
      )}
    </WithChannel>
  );
}
