import { createViewerStore } from '#app/platform';
import type { GateKind } from '../contracts';

type Login = string | null | undefined;

interface AgeVerificationSession {
  /** The lower-case logins of the channels whose flow is open. */
  openChannels: ReadonlySet<string>;
  setOpen(login: Login, open: boolean): void;
}

const isOpenIn = ({ openChannels }: AgeVerificationSession, login: Login): boolean =>
  login ? openChannels.has(login.toLowerCase()) : false;

export const useAgeVerificationSessionStore = createViewerStore<AgeVerificationSession>((set, get) => ({
  openChannels: new Set(),
  setOpen(login, open) {
    if (!login || isOpenIn(get(), login) === open) return;
    const openChannels = new Set(get().openChannels);
    if (open) openChannels.add(login.toLowerCase());
    else openChannels.delete(login.toLowerCase());
    set({ openChannels });
  },
}));

export const setAgeVerificationOpen = useAgeVerificationSessionStore.getState().setOpen;

/** Whether the channel's flow shows: it is open, and the gate that it lifts still stands. */
export const useAgeVerificationPresenting = (login: Login, gate: GateKind | null): boolean =>
  useAgeVerificationSessionStore((session) => gate === 'ageVerification' && isOpenIn(session, login));
