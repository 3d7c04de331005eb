import type { TheatreStream } from '../channel-query';

/** What a theatre that was loaded ahead knows of its gates, for as long as the channel's own data can't be used. */
export interface PreloadedGate {
  contentClassificationLabels?: TheatreStream['contentClassificationLabels'];
  contentClassificationLabelPolicyProperties?: TheatreStream['contentClassificationLabelPolicyProperties'];
  requiredAge: number;
  hasBrandedContent: boolean;
  isEncrypted?: boolean | null;
}
