import {
  Activity,
  type ComponentType,
  createContext,
  memo,
  type ReactNode,
  useContext,
  useEffect,
  useState,
} from 'react';
import { useIntl } from 'react-intl';
import { Platform } from 'react-native';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { createListeners, onViewerLeave, useIsInFront, useLatestRef } from '#app/platform';
import { ErrorBoundary } from '#app/telemetry';
import { defineMessages } from '../format';
import { useSnackbar } from '../overlays';

const messages = defineMessages({
  failed: { id: 'SheetHost.failed', defaultMessage: "Couldn''t open this. Please try again." },
});

/** How many closed sheets stay mounted, with the text in them and the requests that they have sent. */
const KEPT_CLOSED = 5;

/** What the host gives each of its sheets. */
export interface HostedSheetProps {
  visible: boolean;
  onClose(): void;
}

interface HostedSheet {
  id: number;
  Sheet: ComponentType<HostedSheetProps>;
  subject: string;
  data: object;
  visible: boolean;
}

/**
 * Opens a sheet about a subject, such as a clip's comments by its slug. Pass plain data: the card that opens the sheet
 * may unmount before it closes. Opened again, the sheet is as the viewer left it.
 */
export type OpenSheet = <Props extends HostedSheetProps>(
  Sheet: ComponentType<Props>,
  subject: string,
  data: Omit<Props, keyof HostedSheetProps>,
) => void;

function createSheetHost() {
  const sheets = createStore<readonly HostedSheet[]>(() => []);
  const closings = createListeners();
  let opened = 0;
  const open: OpenSheet = (Sheet, subject, data) => {
    const all = sheets.getState();
    const known = all.find((sheet) => sheet.Sheet === Sheet && sheet.subject === subject);
    opened += 1;
    const next = { id: known?.id ?? opened, Sheet, subject, data, visible: true } as HostedSheet;
    sheets.setState([...all.filter((sheet) => sheet !== known).slice(-KEPT_CLOSED), next], true);
  };
  /** Without an id, closes them all. */
  const close = (id?: number) =>
    sheets.setState(
      sheets
        .getState()
        .map((sheet) => (id === undefined || sheet.id === id ? { ...sheet, visible: false } : sheet)),
      true,
    );
  return {
    sheets,
    open,
    close,
    closeAll() {
      close();
      closings.notify();
    },
    /** For what has opened from a sheet, which `sheets` doesn't list. */
    onCloseAll: closings.add,
    clear: () => sheets.setState([], true),
  };
}

type Host = ReturnType<typeof createSheetHost>;

export const SheetHostContext = createContext<Host | null>(null);

function useHost(): Host {
  const host = useContext(SheetHostContext);
  if (!host) throw new Error('useOpenSheet must be used within a SheetHost');
  return host;
}

/** Returns the function that opens a sheet in the surface's `SheetHost`. It stays the same. */
export const useOpenSheet = (): OpenSheet => useHost().open;

/** Returns the function that closes the surface's sheets, for when it shows something else. It stays the same. */
export const useCloseSheets = (): (() => void) => useHost().closeAll;

/** Closes a sheet that crashed or whose code didn't load. It renders again when it is next opened. */
function OpenFailure({ onClose }: { onClose(): void }) {
  const message = useIntl().formatMessage(messages.failed);
  const { addSnackbar } = useSnackbar();
  const close = useLatestRef(onClose);
  useEffect(() => {
    addSnackbar({ type: 'error', message });
    close.current();
  }, [addSnackbar, message, close]);
  return null;
}

const MountedSheet = memo(function MountedSheet({
  sheet,
  close,
}: {
  sheet: HostedSheet;
  close: Host['close'];
}) {
  const { id, Sheet, data, visible } = sheet;
  const onClose = () => close(id);
  return (
    <ErrorBoundary
      name="SheetHost"
      resetKeys={[visible]}
      fallback={visible ? <OpenFailure onClose={onClose} /> : null}
    >
      <Sheet {...data} visible={visible} onClose={onClose} />
    </ErrorBoundary>
  );
});

function MountedSheets({ host, subject, isHidden }: Omit<SheetHostProps, 'children'> & { host: Host }) {
  const sheets = useStore(host.sheets);
  // A link or a notification opens another surface while a sheet is open. Android would show that below the sheet's window, and
  // iOS shows it above.
  const isCovered = !useIsInFront() && Platform.OS === 'android';
  // What one viewer has begun isn't the next one's to send.
  useEffect(() => onViewerLeave(host.clear).remove, [host]);
  // Not `closeAll`: a report or a block that a sheet has led to stays, about its own channel.
  // biome-ignore lint/correctness/useExhaustiveDependencies: the sheets are about the subject
  useEffect(() => () => host.close(), [host, subject]);
  return (
    <Activity mode={isHidden ? 'hidden' : 'visible'}>
      {sheets.map((sheet) => (
        // A sheet that is closing ends by itself.
        <Activity key={sheet.id} mode={isCovered && sheet.visible ? 'hidden' : 'visible'}>
          <MountedSheet sheet={sheet} close={host.close} />
        </Activity>
      ))}
    </Activity>
  );
}

interface SheetHostProps {
  /** What the surface is about, such as a channel. Another subject closes the sheets; a text in them is kept. */
  subject?: string;
  /** Whether the surface has no room for sheets, as in a small player. They go on once it has. */
  isHidden?: boolean;
  children: ReactNode;
}

/**
 * Shows a surface's sheets above its lists and tabs, so that a sheet outlives the card or panel that opened it. An open sheet
 * waits while another surface covers this one. Place it inside the contexts that the sheets read.
 */
export function SheetHost({ children, ...options }: SheetHostProps) {
  const [host] = useState(createSheetHost);
  return (
    <SheetHostContext value={host}>
      {children}
      <MountedSheets host={host} {...options} />
    </SheetHostContext>
  );
}
