import { createContext, useContext, useState } from 'react';
import { getUniqueID } from '#app/platform';
import { type CountdownBank, createCountdownBank } from './countdown';

/** The steps that run at most once for a callout, however often its body mounts. */
export type CalloutOnceFlag =
  | 'impressionFired'
  | 'fadedIn'
  | 'announced'
  | 'zelvaneChestImpressionFired'
  | 'emoteChestFunnelImpressionFired'
  | 'emoteChestRevealFired';

/** The state of one callout that outlives its body, as on rotation. Changing it renders nothing. */
export interface CalloutRuntime extends CountdownBank {
  /** Identifies this showing in analytics. */
  readonly sid: string;
  has(flag: CalloutOnceFlag): boolean;
  /** Sets a flag. Returns true the first time only. */
  mark(flag: CalloutOnceFlag): boolean;
  promptPageIndex(): number;
  setPromptPageIndex(index: number): void;
  /** A value that the callout's body may keep here across remounts. */
  featureState(): unknown;
  setFeatureState(value: unknown): void;
}

export function createCalloutRuntime(): CalloutRuntime {
  const flags = new Set<CalloutOnceFlag>();
  let pageIndex = 0;
  let featureState: unknown;
  return {
    ...createCountdownBank(),
    sid: getUniqueID(),
    has: (flag) => flags.has(flag),
    mark(flag) {
      const isFirst = !flags.has(flag);
      flags.add(flag);
      return isFirst;
    },
    promptPageIndex: () => pageIndex,
    setPromptPageIndex(index) {
      pageIndex = index;
    },
    featureState: () => featureState,
    setFeatureState(value) {
      featureState = value;
    },
  };
}

export const CalloutRuntimeContext = createContext<CalloutRuntime | null>(null);

/** The runtime of the callout being rendered. Outside a queue, each caller gets one of its own. */
export function useCalloutRuntime(): CalloutRuntime {
  const provided = useContext(CalloutRuntimeContext);
  const [own] = useState(() => provided ?? createCalloutRuntime());
  return provided ?? own;
}
