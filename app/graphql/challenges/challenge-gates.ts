import type { AnalyticsClient } from '#app/platform';
import {
  type ChallengeHandler,
  type ChallengeHandlers,
  type OperationChallenge,
  textOf,
} from './operation-challenge';
import {
  CHALLENGE_GATES_KINDS,
  type ChallengeKind,
  type ChallengePresentation,
  type ChallengePresenter,
} from './presenter';

export const CHALLENGE_TYPE_CHALLENGE_GATES = 'challenge-gates';

type Track = AnalyticsClient['track'];

interface ChallengeGatesOptions {
  presentChallenge: ChallengePresenter;
  track?: Track | null;
}

const isKnownKind = (kind: string): kind is ChallengeKind =>
  (CHALLENGE_GATES_KINDS as readonly string[]).includes(kind);

export function parseChallengeGatesDetails({ challenge }: OperationChallenge) {
  const rawKind = textOf(challenge.kind);
  const kind = isKnownKind(rawKind) ? rawKind : 'unknown';
  return {
    challengeId: textOf(challenge['challenge-id']),
    kind,
    rawKind,
    origin: textOf(challenge.origin),
    challengeContent: textOf(challenge['challenge-content']),
    showExplanation: kind === 'phone-verification' || kind === 'reverify-phone',
  } satisfies Partial<ChallengePresentation>;
}

/** The client nonce of a chat message operation; empty for other operations. */
export const readChatMessageNonce = (variables: unknown): string =>
  textOf((variables as { input?: { nonce?: unknown } | null } | null | undefined)?.input?.nonce);

export function trackChallengePhase(
  track: Track | null | undefined,
  phase: string,
  about: { operation: string; challengeType: string; requestId: string },
): void {
  try {
    track?.('client_operation_challenge', {
      operation: about.operation,
      challenge_type: about.challengeType,
      request_id: about.requestId,
      type: phase,
    });
  } catch {
    // Failed tracking must not stop the operation.
  }
}

/** Lets the viewer pass the challenge, then sends the operation again. */
export const createChallengeGatesHandler =
  ({ presentChallenge, track }: ChallengeGatesOptions): ChallengeHandler =>
  ({ challenge, operation, replay, abort }) => {
    const operationName = operation.operationName ?? '';
    const { requestId } = challenge;
    const presentation: ChallengePresentation = {
      ...parseChallengeGatesDetails(challenge),
      operationName,
      requestId,
      chatMessageNonce: readChatMessageNonce(operation.variables),
      issuedByChallengeGates: true,
    };
    const giveUp = () => {
      const challengeType = CHALLENGE_TYPE_CHALLENGE_GATES;
      trackChallengePhase(track, 'not_handled', { operation: operationName, challengeType, requestId });
      abort();
    };
    presentChallenge(presentation).then((outcome) => (outcome === 'success' ? replay() : giveUp()), giveUp);
  };

export function createDefaultChallengeHandlers({
  presentChallenge,
  track,
}: Partial<ChallengeGatesOptions>): ChallengeHandlers {
  const handlers = new Map<string, ChallengeHandler>();
  if (presentChallenge) {
    handlers.set(CHALLENGE_TYPE_CHALLENGE_GATES, createChallengeGatesHandler({ presentChallenge, track }));
  }
  return handlers;
}
