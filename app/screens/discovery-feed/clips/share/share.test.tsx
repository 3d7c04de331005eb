/*
 * Tests the download path at two levels. The table runs `clipDownloadHandler` against a fake host
 * and checks both the request that the host gets and the single outcome that the caller gets. The
 * last test replaces that handler with a mock, to check how `useShareActions` guards against a
 * second press.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { HOST_EVENTS, type HostJobReceipt } from '#app/host';
import { installFakeHost, TestProviders } from '#test/kit';
import { clipDownloadHandler } from './handlers';
import type { ClipDownloadSource } from './source';
import { useShareActions } from './use-share-actions';

/**
 * The expiry is set relative to now. With the margin of 30 seconds that the source code adds, 600
 * seconds left is fresh and -1 is expired.
 */
const sourceWith = (signature: string, secondsLeft: number): ClipDownloadSource => ({
  slug: '../apple',
  assets: [
    {
      aspectRatio: 16 / 9,
      downloadQualities: ['360', '720'].map((quality) => ({ quality, sourceURL: `/${quality}.mp4` })),
    },
  ],
  token: { signature, value: JSON.stringify({ expires: Date.now() / 1000 + secondsLeft }) },
});
const FRESH = sourceWith('old', 600);
const EXPIRED = sourceWith('old', -1);
const taken = (): HostJobReceipt => ({ taken: true });
function crash(): HostJobReceipt {
  throw new Error('no space');
}

// The columns are the source, what the refresh answers, what the host returns or throws, the
// signature expected in the URL, and the expected outcome. An undefined signature means that the
// host must be called with null.
it.each([
  ['a fresh token', FRESH, null, taken, 'old', 'succeeded'],
  ['an expired token', EXPIRED, sourceWith('new', 600), taken, 'new', 'succeeded'],
  ['a failed refresh', EXPIRED, 'unchanged', taken, 'old', 'succeeded'],
  ['a deleted clip', EXPIRED, null, () => ({ taken: false }), undefined, 'failed'],
  ['a host that throws', EXPIRED, FRESH, crash, 'old', 'failed'],
  ['a job that fails later', FRESH, null, () => ({ taken: true, jobId: '1' }), 'old', 'failed'],
] as const)('clipDownloadHandler: %s', async (_name, source, refreshed, job, signature, expected) => {
  const downloadFile = vi.fn<(request: unknown) => HostJobReceipt>(job);
  const host = installFakeHost({ VexoraRNShare: { canDownloadClip: () => true, downloadFile } });
  const outcomes: string[] = [];
  // The refresh answers synchronously here, with the value from the table.
  clipDownloadHandler(source, { refresh: (onResult) => onResult(refreshed) })?.('landscape', {
    succeeded: () => outcomes.push('succeeded'),
    failed: () => outcomes.push('failed'),
  });
  // The event of a foreign job comes first and reports success, so the last case fails if job IDs
  // aren't compared.
  host.emit(HOST_EVENTS.shareJobEnded, { jobId: 'of another clip', succeeded: true });
  host.emit(HOST_EVENTS.shareJobEnded, { jobId: '1', succeeded: false });
  await waitFor(() => expect(outcomes).toEqual([expected]));
  // The higher of the two qualities must win. In the file name the two dots and the slash of
  // "../apple" each become an underscore.
  expect(downloadFile).toHaveBeenCalledWith(
    signature
      ? { url: expect.stringMatching(`^/720.mp4.*sig=${signature}$`), fileName: '___apple_landscape.mp4' }
      : null,
  );
});

it('useShareActions: ignores a second download until the first has its outcome', () => {
  const onDownload = vi.fn().mockReturnValue(true);
  const clip = { slug: 'apple', broadcasterId: '1', broadcasterLogin: 'orla' };
  const options = { ...clip, show: true, onExportVideo: undefined, onDownload };
  const { result } = renderHook(
    () => useShareActions({ ...options, onClose() {}, onShareStep() {}, onShared() {} }),
    { wrapper: TestProviders },
  );
  act(() => result.current.download('portrait'));
  act(() => result.current.download('portrait'));
  expect(onDownload).toHaveBeenCalledOnce();
  // Reports failure through the outcome passed to the first call, which must free the hook for
  // another download.
  act(onDownload.mock.calls[0]?.[1].failed);
  act(() => result.current.download('portrait'));
  expect(onDownload).toHaveBeenCalledTimes(2);
});
