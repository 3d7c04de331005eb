/*
 * Stages two pieces of GIF picker artwork, each a plain function that returns fixed props.
 */
import { Layout } from '#app/components';
import { GifBrandArtwork, GifPickerUpsellBanner } from '#app/screens/theatre/chat/gifs/cards';
import { ChannelProvider, ChatHandleProvider } from '#app/theatre-session';
import { ORLA } from '../channel';
import type { Specimens } from '../specimen';

export default {
  GifPickerUpsellBanner: () => (
    <ChannelProvider value={ORLA}>
      <ChatHandleProvider>
        <GifPickerUpsellBanner tier={2} />
      </ChatHandleProvider>
    </ChannelProvider>
  ),
  // The artwork sits in a box 160 high that clips its overflow, so whatever the marquee draws past
  // the edges is cut off.
  GifBrandArtwork: () => (
    <Layout height={160} background="backgroundBrand" overflow="hidden">
      <GifBrandArtwork variant="marquee" />
    </Layout>
  ),
} satisfies Specimens;
