import { useEffect, useSyncExternalStore } from 'react';
import { createFact } from '../fact';

interface GeoCountry {
  /** Two letters, as received. */
  code?: string;
  /** The lookup has ended, with or without a country. */
  isResolved: boolean;
}

const country = createFact<GeoCountry>({ isResolved: false });

export const getGeoCountry = (): string | undefined => country.get().code;
export const isGeoCountryResolved = (): boolean => country.get().isResolved;
export const subscribeGeoCountry = country.subscribe;
export const __resetGeoCountry = country.__reset;

/** An unknown country never replaces a known one. */
export function setGeoCountry(code: string | null | undefined): void {
  if (!code || (code === getGeoCountry() && isGeoCountryResolved())) return;
  country.set({ code, isResolved: true });
}

export function markGeoCountryResolved(): void {
  if (!isGeoCountryResolved()) country.set({ ...country.get(), isResolved: true });
}

export const useGeoCountry = (): string | undefined =>
  useSyncExternalStore(country.subscribe, getGeoCountry, getGeoCountry);

export const useIsGeoCountryResolved = (): boolean =>
  useSyncExternalStore(country.subscribe, isGeoCountryResolved, isGeoCountryResolved);

export function usePublishGeoCountry(code: string | null | undefined): void {
  useEffect(() => setGeoCountry(code), [code]);
}

export function useMarkGeoCountryResolved(isDone: boolean): void {
  useEffect(() => {
    if (isDone) markGeoCountryResolved();
  }, [isDone]);
}
