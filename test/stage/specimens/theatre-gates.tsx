import { useState } from 'react';
import { View } from 'react-native';
import { noop } from '#app/platform';
import type { AgeGate } from '#app/screens/shared/content-gates';
import type { GateKind } from '#app/screens/theatre/contracts';
import { ContentGateLayer, HaltIllustration } from '#app/screens/theatre/gates';
import { Row, type Specimens } from '../specimen';

const NO_AGE_GATE: AgeGate = {
  shouldGate: false,
  isPending: false,
  requiredAge: 0,
  failureCount: 0,
  submit: noop,
};

function Gate({ kind, isLoadFailure }: { kind: GateKind | null; isLoadFailure?: boolean }) {
  const [failureCount, setFailureCount] = useState(0);
  const submit = () => setFailureCount((count) => count + 1);
  return (
    // As wide as the window, the shape of a video.
    <View style={{ marginHorizontal: -16, maxWidth: 560, aspectRatio: 16 / 9, overflow: 'hidden' }}>
      <ContentGateLayer
        activeGate={kind}
        ageGate={
          kind || isLoadFailure
            ? NO_AGE_GATE
            : { ...NO_AGE_GATE, shouldGate: true, requiredAge: 18, failureCount, submit }
        }
        isLoadFailure={isLoadFailure}
        channelName="DoroThea"
        labels={[
          { id: 'MatureGame', localizedName: 'Mature-rated game' },
          { id: 'ViolentGraphic', localizedName: 'Violent and graphic depictions' },
        ]}
        onRetry={noop}
        onAcknowledge={noop}
        onAcknowledgeUserLimited={noop}
        onVerifyAge={noop}
        onGoHome={noop}
      />
    </View>
  );
}

const KINDS: GateKind[] = [
  'mature',
  'userLimited',
  'guardianLimited',
  'age',
  'ageVerification',
  'banned',
  'restricted',
];

export default {
  AgeGate: () => <Gate kind={null} />,
  ContentGates: () => (
    <View style={{ gap: 12 }}>
      {KINDS.map((kind) => (
        <Gate key={kind} kind={kind} />
      ))}
      <Gate kind={null} isLoadFailure />
    </View>
  ),
  HaltIllustration: () => (
    <Row>
      <HaltIllustration width={48} />
      <HaltIllustration width={96} />
    </Row>
  ),
} satisfies Specimens;
