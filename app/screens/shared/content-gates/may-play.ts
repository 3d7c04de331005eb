import { useContentClassificationStorage } from './acknowledgement';
import { useAgeGate } from './age-gate';
import {
  type ContentGate,
  type ContentLabels,
  type ContentPolicy,
  deriveContentGate,
  getRestrictedContentLabelIDs,
} from './policy';

/** What can close a stream, clip or video to a viewer. */
export interface GatedMedia {
  channelLogin: string | null | undefined;
  /** The age in years that the channel asks for. */
  requiredAge: number | null | undefined;
  labels: ContentLabels | undefined;
  policy: ContentPolicy | undefined;
  /**
   * Whether the viewer knows the labels: they show beside the video, as on the feed's cards, or the viewer has watched part of
   * it. Then they needn't have accepted them.
   */
  knowsLabels?: boolean;
}

/** The gate of the content itself. Labels that the viewer knows are none. */
function contentGateOf({ policy = null, knowsLabels = false }: GatedMedia): ContentGate | null {
  const gate = deriveContentGate(policy);
  return gate === 'mature' && knowsLabels ? null : gate;
}

/** Whether there is anything to ask of some viewers. */
export const hasGate = (media: GatedMedia): boolean =>
  Boolean(media.requiredAge) || contentGateOf(media) !== null;

/**
 * Whether something may play that the viewer hasn't opened, such as a preview. It may not where the theatre would ask or refuse
 * first. Undefined until that is known.
 */
export function useMayPlayUnasked(media: GatedMedia): boolean | undefined {
  const { labels = null, policy = null } = media;
  const gate = contentGateOf(media);
  const { isAcknowledged, isPending } = useContentClassificationStorage(
    getRestrictedContentLabelIDs(labels, policy),
    null,
  );
  const ageGate = useAgeGate(media);
  if (ageGate.shouldGate || (gate !== null && gate !== 'mature')) return false;
  if (ageGate.isPending || (gate === 'mature' && isPending)) return undefined;
  return gate === null || isAcknowledged;
}
