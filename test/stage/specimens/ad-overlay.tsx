/*
 * Draws the in-stream ad overlay for an app ad in both orientations, from fixed data and with
 * callbacks that do nothing.
 */
import { TheatreAdOverlay } from '#app/ads/in-stream/overlay';
import { Layout } from '#app/components';
import { noop } from '#app/platform';
import { createAdSkanStub, type PlayingAd } from '#app/player';
import type { Specimens } from '../specimen';

/**
 * A constant, so the overlay gets 30 remaining seconds on every render and nothing here counts
 * down.
 */
const APP_AD: PlayingAd = {
  adSessionId: 'specimen',
  adPosition: 1,
  rollType: 'MIDROLL',
  remainingSeconds: 30,
  appAdMetadata: { brandLogoURL: '', title: 'Trailbook', description: 'Maps for slow walks', rating: 3.5 },
  skanMetadata: {
    version: '4',
    network: 'n',
    sourceIdentifier: '1',
    iTunesItem: '2',
    sourceApp: '3',
    fidelities: [],
  },
};

/**
 * The spread comes first so that both flags win over the stub's own values.
 */
const AVAILABLE_STORE = { ...createAdSkanStub(), isAvailable: true, isStub: true };

const AppAd = ({ isLandscape }: { isLandscape: boolean }) => (
  <Layout height={220} background="backgroundBrand">
    <TheatreAdOverlay
      ad={APP_AD}
      adSkan={AVAILABLE_STORE}
      isLandscape={isLandscape}
      muted
      paused
      onMuteToggle={noop}
      onMinimize={noop}
      onRotate={noop}
    />
  </Layout>
);

export default {
  AppAdCompanionPinned: () => <AppAd isLandscape={false} />,
  AppAdCompanionFloating: () => <AppAd isLandscape />,
} satisfies Specimens;
