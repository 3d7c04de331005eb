import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { PageProviders, setUpPage } from '../../platform/testing';
import { useReportForm } from './use-report-form';

const { service, idOf, records } = setUpPage();

it('useReportForm files a report once, though the first response was lost', async () => {
  const onSent = vi.fn();
  const reason = { id: 'impersonation', text: 'Impersonation', hint: null, needsDescription: false };
  const options = { subject: { content: 'USER_REPORT' }, targetID: idOf('ben'), reasons: [reason], onSent };
  const { result } = renderHook(() => useReportForm(options), { wrapper: PageProviders });
  act(() => result.current.setReason(reason));

  service().control('next-answer', { operation: 'ReportContent', after: true });
  await act(() => result.current.send());
  expect(result.current.failure).toBe('Your report could not be sent. Please try again.');
  await act(() => result.current.send());
  expect(onSent).toHaveBeenCalledOnce();
  expect(records('report')).toHaveLength(1);
});
