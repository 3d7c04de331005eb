import { expect, it, vi } from 'vitest';
import { pageLogger, pageTracking } from '#web/platform';
import { setUpPage } from '../../platform/testing';
import { logStagemateClientError } from '.';

setUpPage();

it('logStagemateClientError reports and tracks under one uuid, until it is switched off', () => {
  const report = vi.spyOn(pageLogger, 'errorAndReport').mockReturnValue();
  const track = vi.spyOn(pageTracking, 'track').mockReturnValue();
  logStagemateClientError({
    message: 'join_failed',
    errorCode: '403',
    error: new Error('full'),
    context: { a: 1, uuid: 'x' },
  });
  logStagemateClientError({ message: 'left', error: 7 });
  window.__pageConfig = { settings: { stagemate_error_reports_off: 'true' } };
  logStagemateClientError({ message: 'silent' });

  expect(report.mock.calls).toMatchObject([
    [{ message: 'Stagemate:join_failed:403' }, 'Stagemate:full', { a: 1 }],
    [{ message: 'Stagemate:left' }, 'Stagemate:no-error-message', { error: 7 }],
  ]);
  expect(track.mock.calls.map(([, properties]) => properties)).toMatchObject([
    { uuid: report.mock.calls[0]?.[2]?.uuid, context: 'a:1,uuid:x', error_details: 'full' },
    { stagemate_error_code: '', context: null, error_details: null },
  ]);
});
