export { InstalledExtensionsProvider, useInstalledExtensionKeys, useInstalledExtensions } from './provider';
export { type ExtensionInstallation, MOBILE_EXTENSIONS_FOR_CHANNEL_QUERY } from './query';
export {
  authTokenOf,
  extensionIconCandidates,
  extensionViewerURL,
  hasInstalledExtensions,
  type InstalledExtension,
  isUnreleasedExtension,
  normalizeInstalledExtensions,
} from './rules';
export { ExtensionsService } from './service';
