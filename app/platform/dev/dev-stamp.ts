import { useEffect } from 'react';
import { COMMIT_SHA, DEBUG_TOOLS_ENABLED, DEV_STAMP } from '../build';
import { usePlatform } from '../context';
import { useMaybeFlagBoolean } from '../flag-hooks';

export const DEV_STAMP_FLAG = 'rn-debug-dev-stamp';

/** In developer builds, logs the build's stamp after every render of the caller while the flag is on. */
export function useDevStamp(): void {
  const isOn = useMaybeFlagBoolean(DEV_STAMP_FLAG, false);
  const { logger } = usePlatform();
  useEffect(() => {
    if (DEBUG_TOOLS_ENABLED && isOn) logger.log('info', `${DEV_STAMP} ${COMMIT_SHA} rendered`);
  });
}
