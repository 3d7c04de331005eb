import { useCallback, useMemo } from 'react';
import { clock, isRecordOf, useKeyedState } from '#app/platform';
import { createStorageKey, useStorage } from '#app/storage';

export interface BirthDate {
  day: number;
  /** The month, from 0 for January. */
  month: number;
  year: number;
}

/** The question for the viewer's date of birth. */
export interface AgeGate {
  shouldGate: boolean;
  /** Whether the viewer's stored answer is still loading. */
  isPending: boolean;
  /** The required age in years; 0 asks for none. */
  requiredAge: number;
  failureCount: number;
  submit(birthDate: BirthDate): void;
}

export const MINIMUM_AGE = 13;
const YEARS_OFFERED = 100;

/** The channels, by lower-case login, for which somebody old enough has given a date on this device. */
export const ageGatePassed = createStorageKey<Readonly<Record<string, true>>>('ageGatePassed', {}, (value) =>
  isRecordOf(value, (entry) => entry === true),
);

const failures = new Map<string, number>();

export const getAgeGateSessionFailures = (login: string | null | undefined): number =>
  failures.get(login?.toLowerCase() ?? '') ?? 0;

export function addAgeGateSessionFailure(login: string): number {
  const count = getAgeGateSessionFailures(login) + 1;
  failures.set(login.toLowerCase(), count);
  return count;
}

export const __resetAgeGateSession = (): void => failures.clear();

// Months count from 0, as the system's dates have it.

const today = () => new Date(clock().now());

export const getDaysInMonth = (year: number, month: number): number => new Date(year, month + 1, 0).getDate();

const range = (length: number, valueAt: (index: number) => number) =>
  Array.from({ length }, (_, index) => valueAt(index));

export const getDayOptions = (year: number, month: number): number[] =>
  range(getDaysInMonth(year, month), (index) => index + 1);

export const getMinimumYear = (): number => today().getFullYear() - (MINIMUM_AGE + 1);

export function getYearOptions(): number[] {
  const newest = getMinimumYear();
  return range(YEARS_OFFERED, (index) => newest - index);
}

/** Keeps the chosen day valid: one that the new month lacks resets to the first. */
export const getValidDay = (choice: { previousDay: number; newMonth: number; newYear: number }): number =>
  choice.previousDay <= getDaysInMonth(choice.newYear, choice.newMonth) ? choice.previousDay : 1;

/** Whether someone has reached the required age; a birthday today counts. */
export function isRequiredAge(birthDate: Date, requiredAge: number): boolean {
  const now = today();
  const latest = new Date(now.getFullYear() - requiredAge, now.getMonth(), now.getDate());
  return new Date(birthDate.getFullYear(), birthDate.getMonth(), birthDate.getDate()) <= latest;
}

export function useAgeGate({
  channelLogin,
  requiredAge: asked,
}: {
  channelLogin: string | null | undefined;
  requiredAge: number | null | undefined;
}): AgeGate {
  const requiredAge = asked ?? 0;
  const login = channelLogin?.toLowerCase();
  const { value: passed, isSettled, changeValue } = useStorage(ageGatePassed);
  const [failureCount, setFailureCount] = useKeyedState(login, getAgeGateSessionFailures(login));
  const isPending = requiredAge > 0 && !isSettled;
  // "constructor" is a valid login.
  const hasPassed = login !== undefined && Object.hasOwn(passed, login);

  const submit = useCallback(
    ({ day, month, year }: BirthDate) => {
      if (!login) return;
      if (isRequiredAge(new Date(year, month, day), requiredAge)) {
        changeValue((before) => ({ ...before, [login]: true }));
      } else {
        setFailureCount(addAgeGateSessionFailure(login));
      }
    },
    [login, requiredAge, changeValue, setFailureCount],
  );

  return useMemo(
    () => ({
      shouldGate: requiredAge > 0 && !isPending && !hasPassed,
      isPending,
      requiredAge,
      failureCount,
      submit,
    }),
    [requiredAge, isPending, hasPassed, failureCount, submit],
  );
}
