import type { TheatreStream } from '../session';

/** What holds the video back. */
export type GateKind =
  'restricted' | 'banned' | 'mature' | 'guardianLimited' | 'userLimited' | 'age' | 'ageVerification';

export interface BirthDate {
  day: number;
  /** From 0 for January. */
  month: number;
  year: number;
}

/** The question for the viewer's date of birth. */
export interface AgeGate {
  shouldGate: boolean;
  /** What the viewer has answered before is still being read. */
  isPending: boolean;
  /** Years; 0 asks for none. */
  requiredAge: number;
  failureCount: number;
  submit(birthDate: BirthDate): void;
}

/** What a theatre that was loaded ahead knows of its gates, for as long as the channel's own data can't be used. */
export interface PreloadedGate {
  contentClassificationLabels?: TheatreStream['contentClassificationLabels'];
  contentClassificationLabelPolicyProperties?: TheatreStream['contentClassificationLabelPolicyProperties'];
  requiredAge: number;
  hasBrandedContent: boolean;
  isEncrypted?: boolean | null;
}
