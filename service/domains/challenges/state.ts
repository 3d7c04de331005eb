import { perWorld, type World, type WorldUser } from '../../world';

export interface Challenge {
  id: string;
  /** The name of the operation that the challenge stops. */
  operation: string;
  kind: string;
  content: string;
  /** Whether changing the phone number needs a token that a password has just earned. */
  reauth: boolean;
}

interface SentCode {
  phoneNumber: string;
  code: string;
  sentAt: number;
  wrongGuesses: number;
}

export const stateOf = perWorld(() => ({
  challenges: new Set<Challenge>(),
  /** The sent codes by user id, the newest last. Only the newest is valid. */
  codes: new Map<string, SentCode[]>(),
  freshTokens: new Set<string>(),
  /** The ids of users who need a fresh token to change their number outside a challenge. */
  passwordUsers: new Set<string>(),
}));

export const requirePassword = (world: World, user: WorldUser): void =>
  void stateOf(world).passwordUsers.add(user.id);

export const isPhoneChallenge = ({ kind }: Challenge): boolean =>
  kind === 'phone-verification' || kind === 'reverify-phone';

export const isNudge = ({ kind }: Challenge): boolean => kind === 'nudge' || kind === 'pii-nudge';
