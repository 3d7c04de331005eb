import { getMemoryBytes } from './device-info';
import { playHostModule } from './registry';

export function playFeedSettings(): void {
  playHostModule('VexoraRNFeedSettings', { getDeviceMemoryBytes: getMemoryBytes });
}
