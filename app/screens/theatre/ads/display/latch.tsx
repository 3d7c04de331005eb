import { createContext, type ReactNode, useContext, useState } from 'react';
import { createSdaImpressionLatch } from '#app/ads/display';

const LatchContext = createContext(createSdaImpressionLatch());

/** Gives both stages one impression latch, so that a rotation doesn't count an ad again. */
export function SdaImpressionLatchProvider({ children }: { children?: ReactNode }) {
  const [latch] = useState(createSdaImpressionLatch);
  return <LatchContext value={latch}>{children}</LatchContext>;
}

export const useSdaImpressionLatch = () => useContext(LatchContext);
