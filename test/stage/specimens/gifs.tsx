import { Layout } from '#app/components';
import { noop } from '#app/platform';
import { GifBrandArtwork, GifPickerUpsellBanner } from '#app/screens/theatre/chat/gifs/cards';
import { type Channel, ChannelProvider, ChatHandleProvider } from '#app/theatre-session';
import type { Specimens } from '../specimen';

const ORLA: Channel = {
  id: '900',
  login: 'orla',
  displayName: 'Orla',
  isLive: true,
  viewer: { isLoggedIn: true, id: '42', login: 'me', isFollowing: true },
  requireLogin: noop,
};

export default {
  GifPickerUpsellBanner: () => (
    <ChannelProvider value={ORLA}>
      <ChatHandleProvider>
        <GifPickerUpsellBanner tier={2} />
      </ChatHandleProvider>
    </ChannelProvider>
  ),
  GifBrandArtwork: () => (
    <Layout height={160} background="backgroundBrand" overflow="hidden">
      <GifBrandArtwork variant="marquee" />
    </Layout>
  ),
} satisfies Specimens;
