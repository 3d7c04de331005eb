import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { pageLogger } from '#web/platform';
import { loadOnDemand } from '.';

const Greeting = ({ name }: { name: string }) => `Hello ${name}`;

function setUp(failures = 0) {
  const loader = vi.fn(async () => ({ default: Greeting }));
  for (let left = failures; left > 0; left--) loader.mockRejectedValueOnce(new Error('offline'));
  const report = vi.spyOn(pageLogger, 'errorAndReport').mockImplementation(() => {});
  return { loader, report, Lazy: loadOnDemand(loader, 'Greeting', { placeholder: 'Wait' }) };
}

afterEach(() => void vi.restoreAllMocks());

it('loadOnDemand fetches once, on first render, and shows the placeholder only until then', async () => {
  const { loader, Lazy } = setUp();
  expect(loader).not.toHaveBeenCalled();
  expect(render(<Lazy name="orla" />).container.textContent).toBe('Wait');
  await screen.findByText('Hello orla');
  expect(render(<Lazy name="me" />).container.textContent).toBe('Hello me');
  expect(loader).toHaveBeenCalledOnce();
});

it('loadOnDemand reports a failed fetch and offers a retry, then a reload too', async () => {
  const { report, Lazy } = setUp(2);
  render(<Lazy name="orla" />);
  const retry = await screen.findByText('Try again');
  expect(screen.queryByText('Reload page')).toBeNull();
  fireEvent.click(retry);
  await screen.findByText('Reload page');
  fireEvent.click(screen.getByText('Try again'));
  await screen.findByText('Hello orla');
  expect(report).toHaveBeenCalledTimes(2);
});

it('loadOnDemand: a failed preload shows nothing, and the first render fetches again', async () => {
  const { report, Lazy } = setUp(1);
  render(<Lazy.Preload priority="now" />);
  await waitFor(() => expect(report).toHaveBeenCalled());
  render(<Lazy name="orla" />);
  expect(screen.queryByRole('alert')).toBeNull();
  await screen.findByText('Hello orla');
});
