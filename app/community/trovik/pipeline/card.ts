import { CommunityHighlightEventType, type HighlightInput, type HighlightStackStore } from '../../highlights';
import { sameCalloutEntry, type TrovikPayload } from '../model';
import { abandonEnding, type TrovikPipelineRefs } from './refs';

/** One id for each channel: a new Trovik takes over the card of the one before. */
export const trovikHighlightID = (channelID: string): string => `trovik-${channelID}`;

const trovikCard = (payload: TrovikPayload, viewUUID: string): HighlightInput => ({
  id: trovikHighlightID(payload.channelID),
  viewUUID,
  event: { type: CommunityHighlightEventType.Trovik, payload },
});

// `hitTier` only changes together with `hitNonce`.
const COMPARED_FIELDS = [
  'trovikID',
  'channelID',
  'channelLogin',
  'damageState',
  'expiresAt',
  'endReason',
  'postEndPhase',
  'breakerDisplayName',
  'calloutPhase',
  'hitNonce',
] as const;

const samePayload = (a: TrovikPayload, b: TrovikPayload) =>
  COMPARED_FIELDS.every((field) => a[field] === b[field]) && sameCalloutEntry(a.callout, b.callout);

export const withoutCallout = ({
  callout: _entry,
  calloutPhase: _phase,
  ...rest
}: TrovikPayload): TrovikPayload => rest;

/** Pushes or updates the card, or removes it for null. An unchanged payload changes nothing. */
export function applyTrovikPayload(
  stack: HighlightStackStore,
  payload: TrovikPayload | null,
  refs: TrovikPipelineRefs,
): void {
  const { current, pushedId } = refs;
  if (!payload) {
    refs.current = null;
    refs.pushedId = null;
    refs.viewUUID = null;
    if (pushedId) stack.removeHighlight(pushedId);
    return;
  }
  const id = trovikHighlightID(payload.channelID);
  if (current?.postEndPhase && current.trovikID !== payload.trovikID) abandonEnding(refs);
  if (pushedId === id && current && samePayload(current, payload)) return;
  if (pushedId !== id || !refs.viewUUID) {
    refs.viewSeq += 1;
    refs.viewUUID = `trovik-view-${refs.viewSeq}`;
  }
  refs.current = payload;
  refs.pushedId = id;
  stack.pushHighlight(trovikCard(payload, refs.viewUUID));
}
