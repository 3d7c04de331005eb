/*
 * Drives `SearchWithResults` by keyboard and pointer and checks which callbacks run, where the
 * focus ends and what the status line says.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { SearchWithResults, type SearchWithResultsProps } from '.';

type Props = Partial<SearchWithResultsProps<string>>;

/**
 * Renders an open balloon with three results and focuses the input. Props given to `update` win
 * over those given to `setUp`, and both over the mocks.
 */
function setUp(props: Props = {}) {
  const calls = { onOptionClick: vi.fn(), onRequestClose: vi.fn(), onEscPress: vi.fn() };
  // Sees just the keys that the component lets bubble up.
  const outerKeys = vi.fn();
  const search = (more?: Props) => (
    <form onKeyDown={outerKeys}>
      <SearchWithResults
        showBalloon
        results={['ada', 'bo', 'cy']}
        getResultKey={String}
        renderResult={String}
        {...calls}
        {...props}
        {...more}
      />
    </form>
  );
  const { rerender } = render(search());
  const input = screen.getByRole('combobox');
  act(() => input.focus());
  const press = (...keys: string[]) => {
    for (const key of keys) fireEvent.keyDown(input, { key });
  };
  return { ...calls, outerKeys, input, press, update: (more: Props) => rerender(search(more)) };
}

// With no highlight, down goes to index 0 and up to -1, which `at` reads as the last result, 'cy'.
// Down from there gives (2 + 1) % 3 = 0, 'ada'.
it.each([
  [['ArrowDown', 'ArrowDown'], 'bo'],
  [['ArrowUp'], 'cy'],
  [['ArrowUp', 'ArrowDown'], 'ada'],
])('SearchWithResults: %j and Enter choose %s', (keys, chosen) => {
  const { press, onOptionClick } = setUp();
  press(...keys, 'Enter');
  expect(onOptionClick.mock.calls).toEqual([[chosen]]);
});

it('SearchWithResults chooses nothing once the highlighted result has left the list', () => {
  const { press, update, onOptionClick } = setUp();
  press('ArrowDown');
  update({ results: ['di'] });
  press('Enter');
  expect(onOptionClick).not.toHaveBeenCalled();
});

// The first Escape closes and stops there. The second finds no balloon, so it calls `onEscPress`
// again and reaches the form.
it('SearchWithResults keeps Escape to itself only while the balloon is open', () => {
  const { press, update, onRequestClose, onEscPress, outerKeys } = setUp();
  press('Escape');
  update({ showBalloon: false });
  press('Escape');
  expect([onRequestClose, onEscPress, outerKeys].map(({ mock }) => mock.calls.length)).toEqual([1, 2, 1]);
});

it.each([true, false])('SearchWithResults: after a press on a result the input has the focus: %s', (keep) => {
  const { input, onOptionClick } = setUp({ keepInputFocusedOnContentPress: keep });
  fireEvent.click(screen.getByText('bo'));
  expect(onOptionClick).toHaveBeenCalledWith('bo');
  expect(document.activeElement === input).toBe(keep);
});

it('SearchWithResults says that nothing was found only after loading', () => {
  const { update } = setUp({ results: [], loading: true });
  expect(screen.queryByText('No results')).toBeNull();
  update({ loading: false });
  expect(screen.getByText('No results')).toBeTruthy();
});
