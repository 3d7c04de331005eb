import { useOnChange } from '#app/platform';
import {
  type Acknowledgement,
  type AgeGate,
  useAgeGate,
  useContentClassificationStorage,
} from '#app/screens/shared/content-gates';
import type { GateKind } from '../contracts';

/** Whether the viewer's account is restricted in the channel because of a ban. */
export const isBan = (reasonCode: string | null): boolean => reasonCode === 'CHANNEL_RESTRICTED_BANNED_USER';

interface GateFacts {
  isAccountRestricted: boolean;
  accountRestrictedReasonCode: string | null;
  /** The gate that the stream's content requires. */
  contentGate: GateKind | null;
  adIsPlaying: boolean;
  /** Whether the viewer has set their own limit aside for this theatre. */
  gateAcknowledged: boolean;
}

/** The one gate that covers the theatre, or none. */
export function chooseActiveGate(
  facts: GateFacts & Pick<Acknowledgement, 'isAcknowledged' | 'isPending'>,
): GateKind | null {
  const { contentGate } = facts;
  if (facts.isAccountRestricted) return isBan(facts.accountRestrictedReasonCode) ? 'banned' : 'restricted';
  if (contentGate === 'mature' && (facts.adIsPlaying || facts.isPending || facts.isAcknowledged)) return null;
  if (contentGate === 'userLimited' && facts.gateAcknowledged) return null;
  return contentGate;
}

export interface TheatreContentGatesInput extends GateFacts {
  channelLogin: string;
  restrictedContentLabelIDs: readonly string[] | null;
  /** All of the stream's labels: stored along with an acknowledgement. */
  contentGateLabelIds: readonly string[] | null;
  requiredAge: number;
}

export interface TheatreContentGates {
  activeGate: GateKind | null;
  /** The age gate, evaluated independently of the active gate. */
  ageGate: AgeGate;
  /** Whether the decision waits for the viewer's stored answers. Nothing plays meanwhile. */
  gateDecisionPending: boolean;
  storeAcknowledgement(): void;
}

export function useTheatreContentGates(input: TheatreContentGatesInput): TheatreContentGates {
  const { channelLogin, requiredAge, contentGate } = input;
  const { storeAcknowledgement, ...acknowledged } = useContentClassificationStorage(
    input.restrictedContentLabelIDs,
    input.contentGateLabelIds,
  );
  const ageGate = useAgeGate({ channelLogin, requiredAge });
  return {
    activeGate: chooseActiveGate({ ...input, ...acknowledged }),
    ageGate,
    gateDecisionPending: (contentGate === 'mature' && acknowledged.isPending) || ageGate.isPending,
    storeAcknowledgement,
  };
}

/** Runs the action each time an active gate clears. */
export function useRevealOnGateCleared(isGated: boolean, action: () => void): void {
  useOnChange(isGated, () => {
    if (!isGated) action();
  });
}
