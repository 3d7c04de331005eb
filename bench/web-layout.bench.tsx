/*
 * Compares rendering a thousand rows of the design system's box and button with two baselines of
 * plain elements. The first baseline has little more than class names. The second also writes
 * inline styles and nested spans, so what remains of the difference is mostly the components' own
 * work.
 */
import './web-page';
import type { ReactNode } from 'react';
import { renderToStaticMarkup } from 'react-dom/server';
import { Button } from '#web/core-ui/buttons';
import { LayoutBox } from '#web/core-ui/layout';
import { compare } from './harness';

const rows = Array.from({ length: 1000 }, (_, at) => at);

// To markup: mounting would mostly measure how slowly the test DOM parses styles.
const renderRows = (renderRow: (row: number) => ReactNode) => renderToStaticMarkup(rows.map(renderRow));

/**
 * Both comparisons use this same function, so their results differ only by the baseline.
 */
const ours = () =>
  renderRows((row) => (
    <LayoutBox key={row} display="flex" alignItems="center" gap={1} padding={1} background="alt">
      {`row ${row}`}
      <Button>Follow</Button>
    </LayoutBox>
  ));

await compare({
  name: '1,000 LayoutBox and Button rows, against bare ones',
  ours,
  baseline: () =>
    renderRows((row) => (
      <div key={row} className="row">
        {`row ${row}`}
        <button type="button" className="button">
          Follow
        </button>
      </div>
    )),
  rounds: 101,
});

/**
 * Shared by the rows: the baseline pays for writing the style as text, but not for building the
 * object.
 */
const rowStyle = { display: 'flex', alignItems: 'center', gap: 8, padding: 8, backgroundColor: 'var(--row)' };

await compare({
  name: 'the same, against plain elements of equal markup',
  ours,
  baseline: () =>
    renderRows((row) => (
      <div key={row} style={rowStyle}>
        {`row ${row}`}
        <button type="button" className="button">
          <span className="layout">
            <span className="label">Follow</span>
          </span>
        </button>
      </div>
    )),
  rounds: 101,
});
