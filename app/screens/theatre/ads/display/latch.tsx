import { createContext, type ReactNode, useContext, useState } from 'react';
import { createSdaImpressionLatch } from '#app/ads/display';

const LatchContext = createContext(createSdaImpressionLatch());

/** One latch for both stages, so that a rotation doesn't count an ad again. */
export function SdaImpressionLatchProvider({ children }: { children?: ReactNode }) {
  const [latch] = useState(createSdaImpressionLatch);
  return <LatchContext value={latch}>{children}</LatchContext>;
}

export const useSdaImpressionLatch = () => useContext(LatchContext);
