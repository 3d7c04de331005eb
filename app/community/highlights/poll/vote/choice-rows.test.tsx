import { render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { noop } from '#app/platform';
import { TestProviders } from '#test/kit';
import { PollChoiceRows } from './choice-rows';

it.each([
  { surface: 'card', votes: 1200, isEnded: false, label: 'Left, 100%' },
  { surface: 'sheet', votes: 1200, isEnded: false, label: 'Left' },
  { surface: 'card', votes: 0, isEnded: true, label: 'Left, no votes' },
  { surface: 'sheet', votes: 0, isEnded: true, label: 'Left' },
  { surface: 'sheet', votes: 1200, isEnded: true, label: 'Left, winning choice' },
] as const)('PollChoiceRows on a $surface: $votes votes as $label', ({ surface, votes, isEnded, label }) => {
  render(
    <PollChoiceRows
      {...{ surface, isEnded }}
      counts={{ choices: [{ id: 'a', title: 'Left', totalVotes: votes }], totalVotes: votes }}
      selectedID={null}
      onSelect={isEnded ? undefined : noop}
    />,
    { wrapper: TestProviders },
  );
  const row = screen.getByRole(isEnded ? 'progressbar' : 'radio', { name: label });
  if (surface === 'sheet') expect(row.textContent).toContain(votes ? '100% (1,200)' : '0% (0)');
});
