/*
 * Tests which rows `LogList` shows by itself and which wait behind its button. The helpers build
 * entries at fixed seconds, and each test rerenders one mounted list with new props, so the list's
 * memory of what it has shown carries over from step to step.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import type { ModerationActionData } from '../status';
import { type LogEntry, type LogUpdates, NO_UPDATES, withPushedAction } from './entries';
import { LogList } from './log-list';

const at = (seconds: number) => new Date(Date.UTC(2026, 11, 30, 12, 0, seconds));

/**
 * The fake has just the fields needed here; `as never` gets it past the type check.
 */
function message(id: string, date: Date): LogEntry {
  const sentAt = date.toISOString();
  return { key: id, date, message: { __typename: 'ViewerCardModLogsChatMessage', id, sentAt } as never };
}

/**
 * Starts from `NO_UPDATES` on each call, so the result holds this one ban and nothing pushed
 * earlier.
 */
function banAt(date: Date): LogUpdates {
  const ban = { moderation_action: 'ban', args: ['ben'], created_by: 'ada', target_user_login: 'ben' };
  return withPushedAction(NO_UPDATES, ban as ModerationActionData, date);
}

it('LogList inserts no row by itself, wherever a late entry belongs', () => {
  const fetched = [message('opening', at(0))];
  const list = (updates: LogUpdates) => (
    <LogList {...{ fetched, updates }} badges={undefined as never} onDelete={async () => {}} />
  );
  const rows = () => screen.getAllByRole('listitem').length;
  const { rerender } = render(list(NO_UPDATES));
  const banned = banAt(at(9));
  rerender(list(banned));
  expect(rows()).toBe(1);
  fireEvent.click(screen.getByRole('button', { name: 'Show 1 new entry' }));
  expect(rows()).toBe(2);

  // A message from before the ban, which the page has read only now.
  rerender(list({ ...banned, entries: [...banned.entries, message('late', at(5))] }));
  expect(rows()).toBe(2);
  fireEvent.click(screen.getByRole('button', { name: 'Show 1 new entry' }));
  expect(rows()).toBe(3);

  // The log was read again, and a new ban follows.
  rerender(list(banAt(at(20))));
  // The new props hold only the opening message and the ban at second 20. The opening message has
  // been shown before; the new ban has a key the list doesn't know, so it waits.
  expect(rows()).toBe(1);
});

it('LogList knows a pushed action again once the log is read anew, but not one that the page missed', () => {
  // Stands for an action read from the service, whose key differs from the one the pushed copy
  // had.
  const action = (key: string, date: Date): LogEntry => ({ key, date, action: { __typename: '' } });
  const list = (fetched: readonly LogEntry[], updates: LogUpdates) => (
    <LogList {...{ fetched, updates }} badges={undefined as never} onDelete={async () => {}} />
  );
  const opening = message('opening', at(0));
  const { rerender } = render(list([opening], NO_UPDATES));
  rerender(list([opening], banAt(at(9))));
  fireEvent.click(screen.getByRole('button', { name: 'Show 1 new entry' }));
  // The service's clock is a second ahead.
  rerender(list([action('unban', at(30)), action('ban', at(10)), opening], NO_UPDATES));
  // The last action shown was at second 9, and the tolerance is 5 seconds. The ban at 10 is within
  // 14 and stays visible beside the opening message, while the unban at 30 has to wait.
  expect(screen.getAllByRole('listitem')).toHaveLength(2);
  // `getByRole` throws if nothing matches, so this line is an assertion as well.
  screen.getByRole('button', { name: 'Show 1 new entry' });
});
