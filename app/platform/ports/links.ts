import { createPort } from '../port';

/** Opens an address outside the app. The caller has checked that it may be opened. */
export interface LinkOpener {
  openURL(url: string): Promise<void>;
}

export const links = createPort<LinkOpener>({ openURL: async () => {} });
