import { useReducer } from 'react';
import { useTokenSwitch } from '../sudo';
import { parseReauthChallengeInput, type ResumePhoneNumber } from './page';

interface PageState {
  /** Raised to load the challenge page again. */
  mountKey: number;
  resumePhoneNumber: ResumePhoneNumber | null;
}

export type ChallengeSudoState =
  | ({ phase: 'challenge'; sudoAttempted: boolean } & PageState)
  | ({ phase: 'sudo'; userId: string } & PageState)
  | { phase: 'reauth-unsupported' };

export type ChallengeSudoAction =
  | { type: 'reauth-requested'; challengeInput: string; sudoUserId: string | null }
  | { type: 'sudo-success' }
  | { type: 'sudo-aborted' };

const START: ChallengeSudoState = {
  phase: 'challenge',
  mountKey: 0,
  resumePhoneNumber: null,
  sudoAttempted: false,
};

/** Allows one password step per overlay, so that a page that keeps asking can't loop. */
export function challengeSudoReducer(
  state: ChallengeSudoState,
  action: ChallengeSudoAction,
): ChallengeSudoState {
  if (state.phase === 'challenge' && action.type === 'reauth-requested') {
    if (state.sudoAttempted || !action.sudoUserId) return { phase: 'reauth-unsupported' };
    const resumePhoneNumber = parseReauthChallengeInput(action.challengeInput) ?? state.resumePhoneNumber;
    return { phase: 'sudo', mountKey: state.mountKey, resumePhoneNumber, userId: action.sudoUserId };
  }
  if (state.phase === 'sudo' && action.type === 'sudo-success') {
    const { mountKey, resumePhoneNumber } = state;
    return { phase: 'challenge', mountKey: mountKey + 1, resumePhoneNumber, sudoAttempted: true };
  }
  if (state.phase === 'sudo' && action.type === 'sudo-aborted') return { phase: 'reauth-unsupported' };
  return state;
}

/** The phase of one overlay. The session keeps the password step's token until the caller unmounts. */
export function useChallengeSudoPhase(sudoUserId: string | null) {
  const [state, dispatch] = useReducer(challengeSudoReducer, START);
  const { elevate, restore } = useTokenSwitch();
  return {
    state,
    restoreHostToken: restore,
    onReauthRequested: (challengeInput: string) =>
      dispatch({ type: 'reauth-requested', challengeInput, sudoUserId }),
    onSudoSuccess(accessToken: string) {
      elevate(accessToken);
      dispatch({ type: 'sudo-success' });
    },
    onSudoAborted: () => dispatch({ type: 'sudo-aborted' }),
  };
}
