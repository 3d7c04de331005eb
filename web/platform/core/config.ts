import type { ServiceEndpoints } from '#app/platform';
import settings from '../../../settings.json';

type Setting = boolean | number | string | readonly unknown[];

/** What the serving layer writes into the document. */
export interface PageConfig {
  endpoints: ServiceEndpoints;
  /** The address for crash reports. Without one, no crash is reported. */
  crashReportDsn?: string;
  /** The viewer's country, where the serving layer could tell it from the request. */
  countryCode?: string;
  settings?: Readonly<Record<string, unknown>>;
}

declare global {
  interface Window {
    __pageConfig?: Partial<PageConfig>;
  }
}

/** The deployment's settings apply where the serving layer wrote nothing. */
export const pageConfig = (): PageConfig => ({ endpoints: settings.endpoints, ...window.__pageConfig });

const kindOf = (value: unknown) => (Array.isArray(value) ? 'list' : typeof value);

function getSetting(key: string, defaultValue: boolean): boolean;
function getSetting(key: string, defaultValue: number): number;
function getSetting(key: string, defaultValue: string): string;
function getSetting<T>(key: string, defaultValue: readonly T[]): readonly T[];
function getSetting(key: string, defaultValue: Setting): Setting {
  const value = pageConfig().settings?.[key];
  return kindOf(value) === kindOf(defaultValue) ? (value as Setting) : defaultValue;
}

/** Dynamic settings. One that is missing, or of another type than its default, reads as the default. */
export const pageSettings = { get: getSetting };
