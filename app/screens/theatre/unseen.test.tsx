import { act } from '@testing-library/react';
import { type ComponentType, createRef, type ReactNode, useEffect, useState } from 'react';
import { expect, it, vi } from 'vitest';
import { createSdaImpressionLatch, StreamDisplayAdSurface } from '#app/ads/display';
import { ChatPrivateCallout } from '#app/callouts';
import { useShown, useSpeaking, useTurn } from '#app/components';
import { createManualLifecycle, FullScreenPage, lifecycle, noop, Place } from '#app/platform';
import { type ActiveSda, pushSdaState } from '#app/player';
import { ChannelProvider } from '#app/theatre-session';
import { CHANNEL, createTestPlatform, installFakeWebView, renderWithProviders, testChannel } from '#test/kit';
import { useChannelSkinsRibbon } from './ads/ribbon/use-ribbon';
import { CorvaleCoachMark } from './corvale/first-run/coach-mark';
import { RecommendedFollowsPopover } from './metadata/nudge';
import { LiveTheatreContexts } from './state';
import { sampleTheatre } from './state/testing/sample-theatre';

type Thing = ComponentType<{ onUsed(): void }>;

const AD = {
  active: true,
  format: 'lowerThird',
  mode: 'pushdown',
  bid: { adId: 'ad', adSessionId: 'session', width: 728, height: 90, creativeHtml: '<p>' },
} as unknown as ActiveSda;

const channelSkin = {
  headline: 'Shoes for the last mile',
  assetTypes: ['RIBBON'],
  tracking: {
    activationProgression: 'first',
    activationId: 'activation',
    campaign: 'shoes',
    campaignInstanceId: 'shoes-1',
    brandName: 'Lumo',
  },
  ...{ logoURL: null, clickURL: null, displayRef: null, clickRef: null, disclosure: null },
  ...{ backgroundType: null, backgroundColor: null },
};

/** What an advertiser pays for, or the viewer never gets again, once it has shown. */
const THINGS: Record<string, Thing> = {
  'a display ad counts': function DisplayAd({ onUsed }) {
    const [impressionLatch] = useState(createSdaImpressionLatch);
    useEffect(() => pushSdaState(AD), []);
    return (
      <StreamDisplayAdSurface
        enabled
        pushdownSlotAvailable
        placement="belowPlayer"
        impressionLatch={impressionLatch}
        onPressDSA={noop}
        track={(event) => event === 'ad_impression' && onUsed()}
        channelName="orla"
      />
    );
  },
  "the sponsor's ribbon counts": function Ribbon() {
    useChannelSkinsRibbon();
    return null;
  },
  'a callout runs out': ({ onUsed }) => (
    <ChatPrivateCallout
      title="Three months!"
      onClose={noop}
      progressBar={{ durationSeconds: 45, onTimeout: onUsed }}
      testID="callout"
    />
  ),
  'a hint that comes once opens': function Hint({ onUsed }) {
    const isOpen = useTurn('hint', 'rewind', true);
    useEffect(() => {
      if (isOpen) onUsed();
    }, [isOpen, onUsed]);
    return null;
  },
  'an offer leaves': function Offer({ onUsed }) {
    useSpeaking('Half the price', onUsed);
    return null;
  },
  'the hint to follow leaves': ({ onUsed }) => (
    <RecommendedFollowsPopover
      nudge={{
        channelID: CHANNEL.id,
        variant: 'variant_a',
        emoteUrls: [],
        onDisplayChange: noop,
        setUserEndReason: noop,
        close: onUsed,
        dismiss: noop,
      }}
      channelDisplayName={CHANNEL.displayName}
      visible
      anchorRef={createRef()}
      isCardExpanded={false}
    />
  ),
  "the mark at chat's edge leaves": ({ onUsed }) => (
    <CorvaleCoachMark label="Drag" placement="top" autoDismissMs={10_000} onDismiss={onUsed} testID="mark" />
  ),
};

interface Absence {
  state?: 'background' | 'inactive';
  isCovered?: boolean;
  hasPage?: boolean;
  hasSheet?: boolean;
  /** Whether the thing shows before the viewer leaves. */
  isLate?: boolean;
}

/** How a theatre gets out of sight while its sound plays on. */
const ABSENCES: Record<string, Absence> = {
  'on a locked phone': { state: 'background' },
  'under a dialog of the system': { state: 'inactive' },
  'under a profile': { isCovered: true },
  'under a page that fills the screen': { hasPage: true },
};

function Sheet() {
  useShown('layer', true);
  return null;
}

type Row = [what: string, where: string, thing: Thing, absence: Absence];

const rows: Row[] = [
  ...Object.entries(THINGS).flatMap(([what, Thing]) =>
    Object.entries(ABSENCES).map(([where, absence]): Row => [what, where, Thing, absence]),
  ),
  ...['a callout runs out', 'the hint to follow leaves', "the mark at chat's edge leaves"].map(
    (what): Row => [
      what,
      'on a phone that is locked under it',
      THINGS[what] as Thing,
      { state: 'background', isLate: true },
    ],
  ),
  // A sheet dims an ad, and may hide all of it.
  ['a display ad counts', 'under an open sheet', THINGS['a display ad counts'] as Thing, { hasSheet: true }],
];

it.each(rows)('%s only once the viewer is back, and not %s', async (_what, _where, Thing, absence) => {
  vi.useFakeTimers();
  const app = createManualLifecycle(absence.isLate ? 'active' : absence.state);
  lifecycle.install(app);
  const { pages } = installFakeWebView();
  const { platform, events } = createTestPlatform();
  const onUsed = vi.fn();
  const theatre = sampleTheatre();
  const surfaces = ({ isCovered = false, hasPage = false, hasSheet = false }, children?: ReactNode) => (
    <>
      <Place isInFront={!isCovered}>
        <LiveTheatreContexts theatre={theatre}>
          <ChannelProvider value={testChannel()}>{children}</ChannelProvider>
        </LiveTheatreContexts>
      </Place>
      {hasPage && <FullScreenPage />}
      {hasSheet && <Sheet />}
    </>
  );
  const { rerender } = renderWithProviders(surfaces(absence), {
    platform,
    graphql: {
      ChannelSkins: { channel: { __typename: 'Channel', id: CHANNEL.id, sponsorships: { channelSkin } } },
    },
  });
  const timesUsedAfterMinutes = async () => {
    await act(() => vi.dynamicImportSettled());
    for (const page of pages) act(() => page.props.onLoadEnd?.());
    await act(() => vi.advanceTimersByTimeAsync(120_000));
    return onUsed.mock.calls.length + events.filter(({ event }) => event === 'channel_skins_actions').length;
  };
  const thing = <Thing onUsed={onUsed} />;
  rerender(surfaces(absence, thing));
  if (absence.isLate) act(() => app.moveTo('background'));
  expect(await timesUsedAfterMinutes()).toBe(0);
  act(() => app.moveTo('active'));
  rerender(surfaces({}, thing));
  expect(await timesUsedAfterMinutes()).toBe(1);
});
