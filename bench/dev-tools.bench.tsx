/*
 * Fills the capture log with 500 events, mounts the capture tab on them in a simulated DOM, and
 * reports how many rows React renders: first for the mount, then on average for each of ten
 * further events. One counter serves both figures and remembers the props of each row, so the
 * count after the mount is also the baseline for the events.
 */
import './dom';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { ThemeProvider } from '#app/components';
import { KavelDebugTab } from '#app/dev-tools/telemetry';
import { captureKavelEvent } from '#app/telemetry';
import { report } from './harness';

const HELD = 500;
const NEW_EVENTS = 10;

const container = document.body.appendChild(document.createElement('div'));
const seenProps = new WeakMap<Element, unknown>();

/** Counts the rows that mounted or re-rendered since the last call: React gives their elements new props. */
function countRenderedRows(): number {
  return [...container.querySelectorAll('[data-testid^="kavel-event-row-"]')].filter((row) => {
    // React ends this key with a random suffix, so only its beginning can be matched.
    const props = Object.entries(row).find(([key]) => key.startsWith('__reactProps'))?.[1];
    const hasChanged = seenProps.get(row) !== props;
    seenProps.set(row, props);
    return hasChanged;
  }).length;
}

const capture = () => captureKavelEvent({ name: 'tap', properties: {} });
for (let count = 0; count < HELD; count++) capture();

const root = createRoot(container);
flushSync(() =>
  root.render(
    <ThemeProvider>
      <KavelDebugTab />
    </ThemeProvider>,
  ),
);
report(`capture tab: rows mounted of ${HELD} events`, String(countRenderedRows()));

let rendered = 0;
for (let count = 0; count < NEW_EVENTS; count++) {
  // React commits before `flushSync` returns, so the count on the next line already sees the new
  // rows.
  flushSync(capture);
  rendered += countRenderedRows();
}
report('capture tab: rows rendered per new event', String(rendered / NEW_EVENTS));
root.unmount();
