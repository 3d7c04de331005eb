export const CHALLENGE_GATES_KINDS = [
  'phone-verification',
  'reverify-phone',
  'nudge',
  'pii-nudge',
  'outright-deny',
  'unknown',
] as const;

export type ChallengeKind = (typeof CHALLENGE_GATES_KINDS)[number];

/** One challenge of the service that the viewer has to pass before an operation is carried out. */
export interface ChallengePresentation {
  /** The challenge's id. Like the other strings, it is empty when the service sent none. */
  challengeId: string;
  kind: ChallengeKind;
  /** The kind as the service named it. */
  rawKind: string;
  origin: string;
  challengeContent: string;
  showExplanation: boolean;
  /** The operation that was stopped. */
  operationName: string;
  requestId: string;
  /** The nonce of the chat message that was stopped. */
  chatMessageNonce: string;
  issuedByChallengeGates?: boolean;
}

export type ChallengeOutcome = 'success' | 'failure' | 'dismissed';

/** Shows a challenge and resolves with its outcome. Never rejects. */
export type ChallengePresenter = (presentation: ChallengePresentation) => Promise<ChallengeOutcome>;

const presenters = new Set<ChallengePresenter>();

/** The latest presenter shows all challenges. When it is gone, the one before it takes over again. */
export function registerChallengePresenter(presenter: ChallengePresenter): () => void {
  presenters.add(presenter);
  return () => void presenters.delete(presenter);
}

export const presentChallenge: ChallengePresenter = (presentation) =>
  [...presenters].at(-1)?.(presentation) ?? Promise.resolve('dismissed');

export function __resetChallengePresenterForTest(): void {
  presenters.clear();
}
