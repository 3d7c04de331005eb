import { useCallback, useSyncExternalStore } from 'react';
import { useIntl } from 'react-intl';
import { accessibility } from '#app/platform';
import { createKeyedListeners } from '../model/keyed-listeners';
import { heldOutcomeMessages } from './messages';

// What became of held messages, by `caughtMessageId`. App-wide, so that transcript and queue agree.

export type VodeDerAction = 'allow' | 'deny';

/** The viewer's decision on each held message, by key. */
const actions = new Map<string, VodeDerAction>();
/** What the service has announced, whoever decided. It outlives the refusal of the viewer's own, later decision. */
const announced = new Map<string, VodeDerAction>();
const feedbackSent = new Set<string>();
const resolvedListeners = createKeyedListeners();
const feedbackListeners = createKeyedListeners();

/** What was decided about a held message; undefined while it is open. */
export const getVodeDerResolvedAction = (key: string) => announced.get(key) ?? actions.get(key);

/** Marks a message as resolved by that action, or with `undefined` as open again. */
export function setVodeDerResolvedAction(key: string, action: VodeDerAction | undefined): void {
  if (actions.get(key) === action) return;
  if (action) actions.set(key, action);
  else actions.delete(key);
  resolvedListeners.notify(key);
}

export function noteVodeDerDecision(key: string, action: VodeDerAction): void {
  announced.set(key, action);
  resolvedListeners.notify(key);
}

export const getVodeDerFeedbackSent = (key: string) => feedbackSent.has(key);

export function setVodeDerFeedbackSent(key: string): void {
  if (feedbackSent.has(key)) return;
  feedbackSent.add(key);
  feedbackListeners.notify(key);
}

export function useVodeDerFeedbackSent(key: string): boolean {
  const subscribe = useCallback((listener: () => void) => feedbackListeners.subscribe(key, listener), [key]);
  return useSyncExternalStore(subscribe, () => getVodeDerFeedbackSent(key));
}

const OUTCOMES = { allow: 'ALLOWED', deny: 'DENIED' } as const;

type SendDecision = (done: (isTaken: boolean) => void) => void;

/** Resolves a held message at once and only once; a refusal by the service opens it again. */
export function useVodeDerResolution(key: string, sendAllow: SendDecision, sendDeny: SendDecision) {
  const subscribe = useCallback((listener: () => void) => resolvedListeners.subscribe(key, listener), [key]);
  const action = useSyncExternalStore(subscribe, () => getVodeDerResolvedAction(key));
  const { formatMessage } = useIntl();
  const decide = (chosen: VodeDerAction, send: SendDecision) => () => {
    if (getVodeDerResolvedAction(key)) return;
    setVodeDerResolvedAction(key, chosen);
    send((isTaken) => {
      if (!isTaken) setVodeDerResolvedAction(key, undefined);
      else accessibility().announce(formatMessage(heldOutcomeMessages[OUTCOMES[chosen]]));
    });
  };
  return {
    resolved: action !== undefined,
    action,
    allow: decide('allow', sendAllow),
    deny: decide('deny', sendDeny),
  };
}
