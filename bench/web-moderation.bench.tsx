/*
 * Measures two things: colouring names with and without the cache, and how many rows of a
 * moderation log render when an action comes in. For the second, reading a message's content
 * records its row. One root and one growing `updates` value carry over from step to step.
 */
import './web-page';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { __resetNameColorsForTests, emptyBadgeSetsIndex, readableNameColor } from '#web/features/chat-line';
import { type LogEntry, LogList, NO_UPDATES, withPushedAction } from '#web/features/moderation/logs';
import { times } from '#web/platform';
import { compare, report } from './harness';

/**
 * The factor is odd, so no two names share a colour and an uncached run finds no repeats. Name 1
 * gets #9e3779 and name 2 gets #3c6ef2, after the overflow is cut off.
 */
const NAMES = 1000;
const LINES = 500;

// An odd factor spreads the names over the whole colour space.
const colors = times(NAMES, (at) => `#${((at * 0x9e3779) % 0x1000000).toString(16).padStart(6, '0')}`);
const colorAll = () => colors.map((color) => readableNameColor(color, 'dark'));

await compare({
  name: `readableNameColor, ${NAMES} names: cached to uncached`,
  ours: colorAll,
  // Resets on every run, or the baseline would find the colours cached from the run before.
  baseline() {
    __resetNameColorsForTests();
    colorAll();
  },
});

/** The rows that have rendered: only those read their message's content. */
const rendered = new Set<string>();
const date = new Date();
/**
 * Built once and passed unchanged to each render. New entries would give every row new props and
 * hide what an action costs.
 */
const fetched = times(
  LINES,
  (at): LogEntry => ({
    key: `m${at}`,
    date,
    message: {
      __typename: 'ViewerCardModLogsChatMessage',
      id: `m${at}`,
      sentAt: date.toISOString(),
      isDeleted: false,
      lastUpdatedBy: null,
      sender: null,
      // A set counts a row once, however often a render reads its content.
      get content() {
        rendered.add(`m${at}`);
        return { fragments: [{ text: 'hello', content: null }] };
      },
    },
  }),
);

const root = createRoot(document.body.appendChild(document.createElement('div')));
const tools = { badges: emptyBadgeSetsIndex, onDelete: async () => {} };
const parties = { target_user_id: '1', target_user_login: 'ben', created_by: 'me', created_by_user_id: '2' };
let updates = NO_UPDATES;

// The mount shows that the counter works.
for (const [action, ...args] of [
  ['mount'],
  ['delete', 'ben', 'hello', 'm250'],
  ['timeout', 'ben', '600'],
] as const) {
  rendered.clear();
  updates = withPushedAction(updates, { ...parties, moderation_action: action, args }, date);
  // Commits at once, so the size read next belongs to this step.
  flushSync(() => root.render(<LogList fetched={fetched} updates={updates} {...tools} />));
  report(`mod log of ${LINES} lines: ${action}`, `${rendered.size} of its rows rendered`);
}
root.unmount();
