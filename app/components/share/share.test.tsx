/*
 * Tests the link sheet, the progress ring and the thumbnail through what a viewer would see and
 * what `onShared` receives. The clipboard, the host and React Native's `Share` are replaced for
 * each case, so that refusals and cancellations can be played. `renderSheet` supplies an owner
 * that really closes the sheet, which the double tap test depends on.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { useState } from 'react';
import { Dimensions, Platform, Share } from 'react-native';
import { afterEach, expect, it, vi } from 'vitest';
import { clipboard, createListeners, createMemoryClipboard } from '#app/platform';
import { installFakeHost, renderWithProviders } from '#test/kit';
import { LinkShareSheet } from './link-share-sheet';
import { ShareActionProgressRing } from './progress-ring';
import { ShareSheetThumbnail } from './thumbnail';

// Puts back the spied `Share`, `Platform.OS` and `Dimensions`, which would otherwise leak into the
// next test.
afterEach(() => void vi.restoreAllMocks());

it('ShareActionProgressRing: shows only the current run of its own action', () => {
  const reports = createListeners<[number]>();
  const ownerRef = { current: 'save' };
  const ring = (epoch: number) => (
    <ShareActionProgressRing
      subscribe={reports.add}
      ownerRef={ownerRef}
      owner="save"
      epoch={epoch}
      testID="ring"
      accessibilityLabel="Save"
    />
  );
  // The ring's percentage as text, or null while no ring is rendered.
  const shown = () => screen.queryByTestId('ring')?.getAttribute('aria-valuenow') ?? null;
  const report = (fraction: number) => act(() => reports.notify(fraction));
  const { rerender } = renderWithProviders(ring(0));

  report(0.5);
  expect(shown()).toBe('50');
  // The stored report belongs to epoch 0, so the ring is empty in epoch 1 until something new is
  // reported.
  rerender(ring(1));
  expect(shown()).toBeNull();
  // 0.126 is 12.6 per cent, which rounds to 13.
  report(0.126);
  expect(shown()).toBe('13');
  // Changing a ref renders nothing. The ring notices the new owner at the next report, which it
  // then takes as 0.
  ownerRef.current = 'export';
  report(0.9);
  expect(shown()).toBeNull();
});

/**
 * Renders an open sheet whose owner turns `show` off in `onClose`, and returns the spy that hears
 * of shares.
 */
function renderSheet() {
  const onShared = vi.fn();
  function Sheet() {
    const [show, setShow] = useState(true);
    return (
      <LinkShareSheet
        show={show}
        onClose={() => setShow(false)}
        title="Share"
        url="https://example.org/orla"
        onShared={onShared}
        testID="share"
      />
    );
  }
  renderWithProviders(<Sheet />);
  return onShared;
}

it.each([
  ['button', () => screen.getByTestId('share-copy')],
  ['label', () => screen.getByText('Copy Link')],
])('LinkShareSheet: a double tap on the %s copies the link once', async (_part, find) => {
  const memory = createMemoryClipboard();
  clipboard.install(memory);
  const onShared = renderSheet();
  const copy = find();
  fireEvent.click(copy);
  // The first click has already turned `show` off, so this one meets the guard in `onPress`.
  fireEvent.click(copy);
  await screen.findByText('Link copied');
  expect([memory.copied, onShared.mock.calls]).toEqual([['https://example.org/orla'], [['EXTERNAL']]]);
});

// The last column is the number of whisper buttons. A host module without `sendViaWhisper` must
// not bring one up.
it.each([
  ['saves clips', { canDownloadClip: () => true }, 0],
  ['sends whispers', { sendViaWhisper() {} }, 1],
])('LinkShareSheet: a host that only %s gets no other buttons', (_what, VexoraRNShare, count) => {
  installFakeHost({ VexoraRNShare });
  renderSheet();
  expect(screen.queryAllByTestId('share-whisper')).toHaveLength(count);
});

it.each([
  ['share-copy', "Couldn't copy the link."],
  ['share-system', "Sharing isn't available here."],
])('LinkShareSheet: a refused %s says so and counts no share', async (action, message) => {
  // Both ways of sharing are refused in both cases. Only the one that is pressed may report it.
  clipboard.install({ setString: () => Promise.reject(new Error('denied')) });
  vi.spyOn(Share, 'share').mockRejectedValue(new Error('unsupported'));
  const onShared = renderSheet();
  fireEvent.click(screen.getByTestId(action));
  await screen.findByText(message);
  expect(onShared).not.toHaveBeenCalled();
});

// Neither reason may count as unavailable: the first is told by its name `AbortError`, the second
// by not being an `Error`.
it.each([
  ['in a browser', new DOMException('Share canceled', 'AbortError')],
  // As React Native reports an `NSError` to a callback.
  ['in the chosen app of an iPhone', { code: 'ENSCOCOAERRORDOMAIN3072', domain: 'NSCocoaErrorDomain' }],
])('LinkShareSheet: a share that is cancelled %s is no failure', async (_where, reason) => {
  const share = vi.spyOn(Share, 'share').mockRejectedValue(reason);
  const onShared = renderSheet();
  fireEvent.click(screen.getByTestId('share-system'));
  await vi.waitFor(() => expect(share).toHaveBeenCalled());
  // Lets the handlers of the rejection run. Without it, the checks below would pass before a
  // message could appear.
  await act(async () => {});
  expect(screen.queryByText("Sharing isn't available here.")).toBeNull();
  expect(onShared).not.toHaveBeenCalled();
});

it.each([
  ['ios', { url: 'https://example.org/orla' }],
  ['android', { message: 'https://example.org/orla' }],
] as const)('LinkShareSheet: hands the link to the share sheet of %s as %o', async (platform, content) => {
  // `OS` is a getter here, and the hook reads it at the press, so the spy has to be in place
  // before that.
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue(platform);
  const share = vi
    .spyOn(Share, 'share')
    .mockResolvedValue({ action: 'sharedAction', activityType: undefined });
  renderSheet();
  fireEvent.click(screen.getByTestId('share-system'));
  await vi.waitFor(() => expect(share.mock.calls).toEqual([[content]]));
});

// The height is 1180 - 190 = 990, clamped to 280, which allows a width of 280 * 16 / 9, about 498.
// That is less than 820 - 32 = 788, so `width` itself must be the 498.
it('ShareSheetThumbnail: is as wide in a wide window as its greatest height allows', () => {
  vi.spyOn(Dimensions, 'get').mockReturnValue({ width: 820, height: 1180, scale: 2, fontScale: 1 });
  renderWithProviders(
    <ShareSheetThumbnail
      thumbnailURL="/thumbnail.png"
      isPortraitThumbnail={false}
      accessibilityLabel="Thumbnail"
      testID="thumbnail"
    />,
  );
  // A phone takes the height from the width, before `maxWidth` applies.
  const { width, maxWidth } = screen.getByTestId('thumbnail').style;
  expect(width).toBe(maxWidth);
});
