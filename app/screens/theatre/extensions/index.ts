export { ExtensionsEntryButton, useExtensionsEntry } from './entry';
export {
  ExtensionsService,
  InstalledExtensionsProvider,
  MOBILE_EXTENSIONS_FOR_CHANNEL_QUERY,
  normalizeInstalledExtensions,
  useInstalledExtensionKeys,
} from './installed';
