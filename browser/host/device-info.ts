/*
 * Reports the browser's memory figure in bytes, or 4 GiB (4294967296) where it has none.
 */
import { playHostModule } from './registry';

export const getMemoryBytes = (): number =>
  ((navigator as { deviceMemory?: number }).deviceMemory ?? 4) * 1024 ** 3;

export function playDeviceInfo(): void {
  playHostModule('VexoraDeviceInfo', { getTotalMemoryBytes: getMemoryBytes });
}
