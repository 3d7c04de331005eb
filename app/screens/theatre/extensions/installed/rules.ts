import type { ExtensionInstallation, ExtensionsAnswer, InstalledExtensionEntry } from './query';

export interface InstalledExtension {
  installation: ExtensionInstallation;
  /** Identifies the viewer to this extension alone. */
  authToken: string | null;
}

export const isActivatedInstallation = ({ activationConfig: config }: ExtensionInstallation): boolean =>
  config?.state === 'ACTIVE' && Boolean(config.anchor && config.slot);

export const authTokenOf = (entry: Pick<InstalledExtensionEntry, 'token' | 'tovanToken'>): string | null =>
  entry.token?.jwt ?? entry.tovanToken?.jwt ?? null;

/** The channel's activated extensions, in the service's order. */
export const normalizeInstalledExtensions = (answer: ExtensionsAnswer | undefined): InstalledExtension[] =>
  (answer?.user?.channel?.selfInstalledExtensions ?? []).flatMap(({ installation, ...tokens }) =>
    installation && isActivatedInstallation(installation)
      ? { installation, authToken: authTokenOf(tokens) }
      : [],
  );

export const hasInstalledExtensions = (installed: readonly InstalledExtension[]): boolean =>
  installed.length > 0;

export const isUnreleasedExtension = (state: string | null | undefined): boolean => state !== 'RELEASED';

export function extensionViewerURL({
  installation,
}: Pick<InstalledExtension, 'installation'>): string | null {
  const { views } = installation.extension;
  return views?.mobile?.viewerURL ?? views?.component?.viewerURL ?? views?.panel?.viewerURL ?? null;
}

/** The extension's icons, best first. */
export function extensionIconCandidates({
  installation,
}: Pick<InstalledExtension, 'installation'>): string[] {
  const icons = installation.extension.iconURLs;
  return [icons?.square100, icons?.square24, icons?.discoverySplash].flatMap((url) => url || []);
}
