/** The kinds of gate that block playback. */
export type GateKind =
  'restricted' | 'banned' | 'mature' | 'guardianLimited' | 'userLimited' | 'age' | 'ageVerification';

export interface BirthDate {
  day: number;
  /** The month, from 0 for January. */
  month: number;
  year: number;
}

/** The question for the viewer's date of birth. */
export interface AgeGate {
  shouldGate: boolean;
  /** Whether the viewer's stored answer is still loading. */
  isPending: boolean;
  /** The required age in years; 0 asks for none. */
  requiredAge: number;
  failureCount: number;
  submit(birthDate: BirthDate): void;
}
