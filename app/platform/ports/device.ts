import { createPort } from '../port';

/** Device constants; those the device doesn't report are missing. */
export interface DeviceConstants {
  maker?: string;
  model?: string;
  /** The operating system's version as people know it. */
  osRelease?: string;
  apiLevel?: number;
  /** Whether the device is a tablet. If this is missing, the size of the screen decides. */
  isTablet?: boolean;
}

export const deviceConstants = createPort<DeviceConstants>({});

/** The language that the viewer has chosen for the phone, as the system names it: "pt-BR" or "zh_Hant_TW". */
export const deviceLocale = createPort<string>(Intl.DateTimeFormat().resolvedOptions().locale);
