import type { TheatreStream } from '../channel-query';

/** The gate data of a preloaded theatre, used until the channel's own data is available. */
export interface PreloadedGate {
  contentClassificationLabels?: TheatreStream['contentClassificationLabels'];
  contentClassificationLabelPolicyProperties?: TheatreStream['contentClassificationLabelPolicyProperties'];
  requiredAge: number;
  hasBrandedContent: boolean;
  isEncrypted?: boolean | null;
}
