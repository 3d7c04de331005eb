import { type MessageDescriptor, useIntl } from 'react-intl';
import {
  Button,
  formatUnitList,
  IconAccount,
  IconBan,
  type IconComponent,
  IconFriends,
  IconLock,
  IconVisibilityHidden,
  IconWarning,
  loadFailureMessages,
} from '#app/components';
import type { AgeGate, ContentLabels } from '#app/screens/shared/content-gates';
import { ErrorBoundary } from '#app/telemetry';
import type { GateKind } from '../contracts';
import { AgeGateOverlay } from './age-gate-overlay';
import { ContentGateCrashCover } from './content-gate-crash-cover';
import { GateCover } from './gate-cover';
import type { GatedStream } from './gated-stream';
import { messages } from './messages';

interface Cover {
  icon: IconComponent;
  heading: MessageDescriptor;
  body: MessageDescriptor;
  /** The label of the accept button, for gates that can be passed. */
  accept?: MessageDescriptor;
  /** Whether the stream's picture may shine through, blurred. Only for viewers who may choose to watch it. */
  showsPicture?: boolean;
}

const COVERS: Record<GateKind | 'loadFailure' | 'unknownChannel', Cover> = {
  restricted: { icon: IconBan, heading: messages.restricted, body: messages.restrictedWhy },
  banned: { icon: IconBan, heading: messages.banned, body: messages.bannedWhy },
  mature: {
    icon: IconWarning,
    heading: messages.mature,
    body: messages.matureWhyUnlabelled,
    accept: messages.matureAccept,
    showsPicture: true,
  },
  guardianLimited: {
    icon: IconFriends,
    heading: messages.guardianLimited,
    body: messages.guardianLimitedWhy,
  },
  userLimited: {
    icon: IconVisibilityHidden,
    heading: messages.userLimited,
    body: messages.userLimitedWhy,
    accept: messages.userLimitedAccept,
    showsPicture: true,
  },
  age: { icon: IconLock, heading: messages.age, body: messages.ageWhy },
  ageVerification: {
    icon: IconLock,
    heading: messages.ageVerification,
    body: messages.ageVerificationWhy,
    accept: messages.ageVerificationStart,
  },
  loadFailure: {
    icon: IconWarning,
    heading: messages.loadFailure,
    body: loadFailureMessages.hint,
    accept: loadFailureMessages.retry,
  },
  unknownChannel: {
    icon: IconAccount,
    heading: messages.unknownChannel,
    body: messages.unknownChannelWhy,
  },
};

export interface ContentGateLayerProps {
  activeGate: GateKind | null;
  ageGate: AgeGate;
  channelName: string;
  /** The stream's classification, for viewers who are about to accept it. */
  labels: ContentLabels;
  /** Given where nothing else on the screen says whose stream this is. */
  stream?: GatedStream;
  /** Whether the channel failed to load, and no retry is pending. */
  isLoadFailure?: boolean;
  /** Whether it failed because there is no such channel. */
  isUnknownChannel?: boolean;
  onRetry(): void;
  onAcknowledge(): void;
  onAcknowledgeUserLimited(): void;
  /** Starts the age verification. Without this callback, that gate can't be passed here. */
  onVerifyAge?: () => void;
  onGoHome(): void;
}

/**
 * Explains why there is no video, and what the viewer can do. Display only: it doesn't decide whether the
 * video plays.
 */
export function ContentGateLayer(props: ContentGateLayerProps) {
  return (
    <ErrorBoundary
      name="ContentGateLayer"
      resetKeys={[props.activeGate, props.ageGate.shouldGate, props.channelName]}
      fallback={<ContentGateCrashCover onGoBack={props.onGoHome} />}
    >
      <Gate {...props} />
    </ErrorBoundary>
  );
}

function Gate(props: ContentGateLayerProps) {
  const { activeGate, ageGate, channelName, labels, stream, onGoHome } = props;
  const intl = useIntl();
  const failure = props.isUnknownChannel ? 'unknownChannel' : 'loadFailure';
  const kind = props.isLoadFailure ? failure : activeGate;
  if (!kind)
    return ageGate.shouldGate ? (
      <AgeGateOverlay ageGate={ageGate} stream={stream} onGoBack={onGoHome} />
    ) : null;

  const { icon, heading, body, accept, showsPicture } = COVERS[kind];
  const onAccept = {
    mature: props.onAcknowledge,
    userLimited: props.onAcknowledgeUserLimited,
    ageVerification: props.onVerifyAge,
    loadFailure: props.onRetry,
  }[kind as string];
  const names = (labels ?? []).flatMap(({ localizedName }) => localizedName ?? []);
  return (
    <GateCover
      key={kind}
      icon={icon}
      heading={intl.formatMessage(heading)}
      body={
        kind === 'mature' && names.length > 0
          ? intl.formatMessage(messages.matureWhy, { labelList: formatUnitList(intl, names) })
          : intl.formatMessage(body, { channel: channelName })
      }
      stream={kind === 'unknownChannel' ? undefined : stream}
      showsPicture={showsPicture}
      actions={
        <>
          {accept && onAccept && (
            <Button onPress={onAccept} testID="content-gate-accept">
              {intl.formatMessage(accept)}
            </Button>
          )}
          <Button variant="secondary" onPress={onGoHome} testID="content-gate-go-back">
            {intl.formatMessage(messages.goBack)}
          </Button>
        </>
      }
      testID={`content-gate-${kind}`}
    />
  );
}
