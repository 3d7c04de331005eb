/*
 * Draws highlight cards outside the app's own highlight list. A small wrapper takes a highlight
 * kind, pulls the renderer out of its registration and feeds it a hand-built highlight around the
 * payload. Expansion is the sole live state; the other callbacks do nothing.
 */
import { useState } from 'react';
import { View } from 'react-native';
import {
  HighlightHeaderProvider,
  type HighlightKind,
  type HighlightRegistration,
} from '#app/community/highlights';
import { mysterySubGiftKind } from '#app/community/highlights/gifts';
import { socialSharingBadgeKind } from '#app/community/highlights/social-sharing-badge';
import { noop } from '#app/platform';
import { ChannelProvider } from '#app/theatre-session';
import { ORLA } from '../channel';
import type { Specimens } from '../specimen';

const GIFT = {
  gifterDisplayName: 'Ada',
  mysteryGiftCount: 20,
  isAnonymous: false,
  giftToLiveFollowers: false,
};

/**
 * The payload is typed only as an object, so the compiler does not check that it fits the kind;
 * the caller has to pair them correctly.
 */
function Card({ kind, payload }: { kind: HighlightKind; payload: object }) {
  // The renderer is renamed with a capital because JSX reads a lowercase tag as a built-in
  // element.
  const { type, renderer: Renderer } = kind.registration as HighlightRegistration;
  const [expanded, setExpanded] = useState(true);
  // The same toggle goes to the header provider and to the renderer, so both flip one shared
  // state.
  const toggle = { expandable: true, onToggleExpanded: () => setExpanded(!expanded) };
  return (
    <HighlightHeaderProvider {...toggle}>
      <Renderer
        {...toggle}
        highlight={{
          id: type,
          viewUUID: type,
          event: { type, payload },
          sticky: false,
          hidden: false,
          expanded,
        }}
        expanded={expanded}
        dismissable={false}
        onDismiss={noop}
        onRemove={noop}
        onSetDuration={noop}
        onIntroPlayed={noop}
      />
    </HighlightHeaderProvider>
  );
}

export default {
  MysteryGiftBanner: () => (
    <View style={{ gap: 12 }}>
      <Card kind={mysterySubGiftKind} payload={GIFT} />
      <Card
        kind={mysterySubGiftKind}
        payload={{ ...GIFT, mysteryGiftCount: 1, isAnonymous: true, giftToLiveFollowers: true }}
      />
    </View>
  ),
  SocialSharingBadgeHighlight: () => (
    <ChannelProvider value={ORLA}>
      <Card kind={socialSharingBadgeKind} payload={{ channelID: ORLA.id }} />
    </ChannelProvider>
  ),
} satisfies Specimens;
