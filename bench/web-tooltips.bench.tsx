/*
 * Counts the measurements and portals that 200 tooltips cause when they mount and the window
 * resizes, first with none open and then with one. The counter wraps the method on
 * `Element.prototype`, so it sees calls from any element.
 */
import './web-page';
import { setTimeout as delay } from 'node:timers/promises';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { Tooltip } from '#web/core-ui/layers';
import { times } from '#web/platform';
import { report } from './harness';

const COUNT = 200;

let measurements = 0;
/**
 * Kept so that the wrapper can return the real result for the same element.
 */
const { getBoundingClientRect } = Element.prototype;
Element.prototype.getBoundingClientRect = function () {
  measurements++;
  return getBoundingClientRect.call(this);
};

// The open one shows that the counters work.
for (const open of [0, 1]) {
  const root = createRoot(document.body.appendChild(document.createElement('div')));
  measurements = 0;
  flushSync(() =>
    root.render(
      times(COUNT, (at) => (
        <Tooltip key={at} label="Label" show={at < open || undefined}>
          <button type="button">Anchor</button>
        </Tooltip>
      )),
    ),
  );
  // Measurements that start with a delay still fall into this round.
  await delay(300);
  window.dispatchEvent(new Event('resize'));
  await delay(300);
  // Has to be read before the root unmounts.
  const portals = document.querySelectorAll('.vx-tooltip-layer').length;
  report(
    `${COUNT} tooltips, ${open} open, mounted and resized`,
    `${measurements} measurements, ${portals} portals`,
  );
  root.unmount();
}
