/*
 * Joins an ad's input with the viewer's country, locale and platform, and keeps in a zustand store
 * which transparency modal is open. The hook only returns the context; its caller has to put it
 * into the store, where the modal reads it. A null context in the store means that no modal is
 * open.
 */
import { useMemo } from 'react';
import { create } from 'zustand';
import { pageTracking, usePageStore, useViewerCountry } from '#web/platform';
import type { DsaSubject } from './subject';

export interface DsaContext extends Pick<DsaSubject, 'adInput' | 'sponsorshipInput' | 'clientInput'> {
  countryInfo: { geoCode: string; isFromEU: boolean };
  feedbackOriginContext?: { browser: string };
}

interface DsaContextInput extends Pick<DsaSubject, 'adInput' | 'sponsorshipInput'> {
  clientInput: { ttMedium?: string };
  countryInfo: { geoCode?: string };
}

/** Joins an ad's input with the viewer's facts. Memoise `input`: the context is rebuilt for every new object. */
export function useDsaContext(input: DsaContextInput, browser = ''): DsaContext {
  const { country, isFromEU } = useViewerCountry();
  const locale = usePageStore((state) => state.locale);
  // The country falls back with `||`, so an empty `geoCode` counts as missing: '' with the viewer
  // in 'DE' gives 'DE', and '' if that is unknown too.
  return useMemo(
    () => ({
      adInput: input.adInput,
      sponsorshipInput: input.sponsorshipInput,
      clientInput: { deviceType: pageTracking.getPlatform(), locale, ttMedium: input.clientInput.ttMedium },
      countryInfo: { geoCode: input.countryInfo.geoCode || country || '', isFromEU },
      feedbackOriginContext: { browser },
    }),
    [browser, input, country, isFromEU, locale],
  );
}

interface DsaModal {
  dsaContext: DsaContext | null;
  /** Names what opened the modal. */
  managerId: string | null;
  onClose: (() => void) | null;
}

interface DsaModalStore extends DsaModal {
  setDSAModal(modal: DsaModal): void;
  closeDSAModal(): void;
}

/**
 * zustand merges what `set` receives into the state. Closing therefore keeps the two actions, but
 * clears only the fields listed here: a field added to `DsaModal` needs its empty value too.
 */
const CLOSED: DsaModal = { dsaContext: null, managerId: null, onClose: null };

/** Which ad's transparency modal is open. */
export const useDsaModalStore = create<DsaModalStore>((set) => ({
  ...CLOSED,
  setDSAModal: (modal) => set(modal),
  closeDSAModal: () => set(CLOSED),
}));
