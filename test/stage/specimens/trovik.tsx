import { useState } from 'react';
import { View } from 'react-native';
import type { TrovikPayload } from '#app/community/trovik';
import { TrovikHighlightRenderer } from '#app/community/trovik/card';
import { Button, CoreText } from '#app/components';
import { noop } from '#app/platform';
import { Row, type Specimens } from '../specimen';

const TIERS = ['SWING', 'WHACK', 'SLAM', 'SMASH'] as const;
const DAMAGE_STATES = ['HEALTHY', 'DETERIORATED', 'ALMOST_BROKEN'] as const;
const PHASES = [
  'final_hit',
  'broken',
  'final_swing',
  'rewards',
  'timed_out',
  'retracting',
  'times_up',
] as const;

const RUNNING: TrovikPayload = {
  trovikID: 'specimen',
  channelID: '1',
  damageState: 'HEALTHY',
  expiresAt: new Date(Date.now() + 600_000).toISOString(),
  callout: { kind: 'idle', copy: 'cta' },
  hitNonce: 0,
  breakerDisplayName: 'Ada',
};

function Card({ payload }: { payload: TrovikPayload }) {
  const [expanded, setExpanded] = useState(false);
  const event = { type: 'trovik', payload } as const;
  return (
    // Leaves room for the prize, which hangs out of the card.
    <View style={{ paddingBottom: 60 }}>
      <TrovikHighlightRenderer
        highlight={{ id: 'trovik', viewUUID: 'trovik', event, sticky: false, hidden: false, expanded }}
        expanded={expanded}
        expandable
        dismissable={false}
        onToggleExpanded={() => setExpanded(!expanded)}
        onDismiss={noop}
        onRemove={noop}
        onSetDuration={noop}
        onIntroPlayed={noop}
      />
    </View>
  );
}

function Hits() {
  const [payload, setPayload] = useState(RUNNING);
  const change = (fields: Partial<TrovikPayload>) => setPayload({ ...payload, ...fields });
  const hitNonce = payload.hitNonce + 1;
  return (
    <View>
      <Card payload={payload} />
      <Row>
        {TIERS.map((tier) => (
          <Button
            key={tier}
            size="small"
            onPress={() =>
              change({ hitNonce, hitTier: tier, callout: { kind: 'hit', displayName: 'Mira', tier } })
            }
          >
            {tier}
          </Button>
        ))}
        {DAMAGE_STATES.map((damageState) => (
          <Button key={damageState} size="small" variant="secondary" onPress={() => change({ damageState })}>
            {damageState}
          </Button>
        ))}
      </Row>
    </View>
  );
}

export default {
  TrovikHighlightRenderer: Hits,
  TrovikEndingBeats: () =>
    PHASES.map((postEndPhase) => (
      <View key={postEndPhase}>
        <CoreText type="caption">{postEndPhase}</CoreText>
        <Card payload={{ ...RUNNING, damageState: 'DETERIORATED', postEndPhase }} />
      </View>
    )),
} satisfies Specimens;
