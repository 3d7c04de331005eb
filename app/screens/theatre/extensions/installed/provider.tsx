import { createContext, type ReactNode, useContext, useMemo, useState } from 'react';
import { extensionKey } from '#app/chat-lines';
import { noop } from '#app/platform';
import type { InstalledExtension } from './rules';

export const NO_EXTENSIONS: readonly InstalledExtension[] = [];

const InstalledContext = createContext(NO_EXTENSIONS);
export const SetInstalledContext = createContext<(installed: readonly InstalledExtension[]) => void>(noop);

/** Holds the theatre's installed extensions, which `ExtensionsService` loads. */
export function InstalledExtensionsProvider({ children }: { children?: ReactNode }) {
  const [installed, setInstalled] = useState(NO_EXTENSIONS);
  return (
    <SetInstalledContext value={setInstalled}>
      <InstalledContext value={installed}>{children}</InstalledContext>
    </SetInstalledContext>
  );
}

/** The channel's activated extensions. Empty until the theatre has loaded, and outside a theatre. */
export const useInstalledExtensions = (): readonly InstalledExtension[] => useContext(InstalledContext);

/** The extension versions whose chat messages may show. */
export function useInstalledExtensionKeys(): ReadonlySet<string> {
  const installed = useInstalledExtensions();
  return useMemo(
    () =>
      new Set(
        installed.map(({ installation: { extension } }) =>
          extensionKey(extension.clientID, extension.version),
        ),
      ),
    [installed],
  );
}
