import './dom';
import type { ReactNode } from 'react';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { Button } from '#web/core-ui/buttons';
import { LayoutBox } from '#web/core-ui/layout';
import { compare } from './harness';

const rows = Array.from({ length: 1000 }, (_, at) => at);

function mount(renderRow: (row: number) => ReactNode) {
  const root = createRoot(document.createElement('div'));
  flushSync(() => root.render(rows.map(renderRow)));
  root.unmount();
}

await compare({
  name: '1,000 LayoutBox and Button rows against plain ones',
  ours: () =>
    mount((row) => (
      <LayoutBox key={row} display="flex" alignItems="center" gap={1} padding={1} background="alt">
        {`row ${row}`}
        <Button>Follow</Button>
      </LayoutBox>
    )),
  baseline: () =>
    mount((row) => (
      <div key={row} className="row">
        {`row ${row}`}
        <button type="button" className="button">
          Follow
        </button>
      </div>
    )),
  rounds: 21,
});
