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
  /** Like the other texts empty when the service gave none. */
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
  /** Of the chat message that was stopped. */
  chatMessageNonce: string;
  issuedByChallengeGates?: boolean;
}

export type ChallengeOutcome = 'success' | 'failure' | 'dismissed';

/** Never rejects. */
export type ChallengePresenter = (presentation: ChallengePresentation) => Promise<ChallengeOutcome>;

let current: ChallengePresenter | null = null;

/** The app's challenge host shows all challenges, one at a time. */
export function registerChallengePresenter(presenter: ChallengePresenter): () => void {
  current = presenter;
  return () => {
    if (current === presenter) current = null;
  };
}

export const presentChallenge: ChallengePresenter = (presentation) =>
  current ? current(presentation) : Promise.resolve('dismissed');

export function __resetChallengePresenterForTest(): void {
  current = null;
}
