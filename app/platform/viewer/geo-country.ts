import { useEffect } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';

interface GeoCountry {
  /** The viewer's country: two letters, as received. */
  code?: string;
  /** True once the lookup has ended, with or without a country. */
  isResolved: boolean;
}

const country = createStore<GeoCountry>(() => ({ isResolved: false }));

export const getGeoCountry = (): string | undefined => country.getState().code;
export const isGeoCountryResolved = (): boolean => country.getState().isResolved;
export const subscribeGeoCountry = country.subscribe;
export const __resetGeoCountry = (): void => country.setState(country.getInitialState(), true);

/** Records the viewer's country. An unknown country never replaces a known one. */
export function setGeoCountry(code: string | null | undefined): void {
  if (!code || (code === getGeoCountry() && isGeoCountryResolved())) return;
  country.setState({ code, isResolved: true });
}

export function markGeoCountryResolved(): void {
  if (!isGeoCountryResolved()) country.setState({ isResolved: true });
}

export const useGeoCountry = (): string | undefined => useStore(country, ({ code }) => code);

export const useIsGeoCountryResolved = (): boolean => useStore(country, ({ isResolved }) => isResolved);

export function usePublishGeoCountry(code: string | null | undefined): void {
  useEffect(() => setGeoCountry(code), [code]);
}

export function useMarkGeoCountryResolved(isDone: boolean): void {
  useEffect(() => {
    if (isDone) markGeoCountryResolved();
  }, [isDone]);
}
