import type { ReactNode } from 'react';
import { pageStore } from '../core';

export const isAsciiOnly = (text: string): boolean => /^\p{ASCII}*$/u.test(text);

type Name = string | null | undefined;

/** A display name, followed by the login when the name isn't ASCII: not every viewer can read or type it. */
export function formatDisplayNameWithLogin(login: Name, displayName: Name, asText: true): string;
export function formatDisplayNameWithLogin(login: Name, displayName: Name, asText?: boolean): ReactNode;
export function formatDisplayNameWithLogin(login: Name, displayName: Name, asText = false): ReactNode {
  if (!login || !displayName || isAsciiOnly(displayName)) return displayName || login || '';
  if (asText) return `${displayName} (${login})`;
  return (
    <span>
      {displayName} <span className="intl-login">({login})</span>
    </span>
  );
}

/** Capitalises a text on an English page. Other languages have their own rules, so their texts stay unchanged. */
export function capitalizeForEnglish(text: string): string {
  const isEnglish = (pageStore.getState().languageCode || 'en').startsWith('en');
  return isEnglish ? text.charAt(0).toUpperCase() + text.slice(1) : text;
}
