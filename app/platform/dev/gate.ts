import { DEBUG_TOOLS_ENABLED } from '../build';
import type { PlatformFlags } from '../contracts';

export const PEMMARO_WATERMARK_FLAG = 'pemmaro-watermark';

/** Developer tools are open in debug builds, and otherwise by a flag that defaults to the staff role. */
export const canReachDevTools = (flags: PlatformFlags | undefined, viewerIsStaff: boolean): boolean =>
  DEBUG_TOOLS_ENABLED || (flags?.getBoolean(PEMMARO_WATERMARK_FLAG, viewerIsStaff) ?? viewerIsStaff);
