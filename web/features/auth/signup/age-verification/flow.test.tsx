import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { AgeVerificationFlow } from './flow';

it.each([
  ['whose thirteenth birthday is today', '2013-06-15', true],
  ['who turns thirteen tomorrow', '2013-06-16', false],
])('AgeVerificationFlow for somebody %s', (_who, birthday, passes) => {
  vi.useFakeTimers({ now: new Date(2026, 5, 15, 12) });
  const onVerificationPassed = vi.fn();
  render(
    <AgeVerificationFlow
      backButton={{ label: 'Back', onClick: vi.fn() }}
      trackingContext={{ location: 'signup' }}
      onStepChanged={vi.fn()}
      onVerificationPassed={onVerificationPassed}
    />,
  );
  fireEvent.change(screen.getByLabelText('Date of birth'), { target: { value: birthday } });
  fireEvent.click(screen.getByRole('button', { name: 'Confirm' }));
  expect(onVerificationPassed.mock.calls).toEqual(passes ? [[birthday]] : []);
  expect(screen.queryByText("You can't sign up yet") === null).toBe(passes);
});
