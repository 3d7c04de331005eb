import { createPort } from '../port';

/** What the device says of itself. Whatever it can't tell is missing. */
export interface DeviceConstants {
  maker?: string;
  model?: string;
  /** The operating system's version as people know it. */
  osRelease?: string;
  apiLevel?: number;
  /** Missing: the size of the screen decides. */
  isTablet?: boolean;
}

export const deviceConstants = createPort<DeviceConstants>(() => ({}));
