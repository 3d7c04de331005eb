/*
 * Follows `TransparentVideo` from loading to playback or to its still. A fake host view captures
 * the props it is given, and the tests call its callbacks as a native player would. The missing
 * view must be tested before any test registers one.
 */
import { act, render, screen } from '@testing-library/react';
import { View } from 'react-native';
import { expect, it, vi } from 'vitest';
import { registerHostView } from '#app/host';
import { TransparentVideo, type TransparentVideoHostProps, type TransparentVideoSource } from '.';

const encode = (uri: string) => ({ uri, width: 1, height: 1 });
const SOURCE = { mov: encode('a.mov'), webm: encode('a.webm'), fallbackImage: 'still.png' };

function setup(source: TransparentVideoSource) {
  const callbacks = { onReady: vi.fn(), onError: vi.fn() };
  render(<TransparentVideo source={source} {...callbacks} testID="art" />);
  return callbacks;
}

/**
 * Returns one object that each render refreshes in place, so a test reads the latest props and
 * callbacks from it.
 */
function installView() {
  const view = {} as TransparentVideoHostProps;
  registerHostView('VexoraTransparentVideoView', (props) => {
    Object.assign(view, props);
    return <View style={props.style} testID="video" />;
  });
  return view;
}

// First: a registered view can't be taken back.
it('TransparentVideo shows the still and reports once on a build without the view', () => {
  const { onError } = setup(SOURCE);
  expect(screen.getByTestId('art').innerHTML).toContain('still.png');
  expect(onError).toHaveBeenCalledOnce();
});

it('TransparentVideo renders nothing without a fitting encode or a still', () => {
  installView();
  // Tests don't run as iOS, so the `.mov` is no use here, and without a fallback image nothing is
  // left to draw.
  const { onError } = setup({ mov: SOURCE.mov });
  expect(screen.queryByTestId(/art|video/)).toBeNull();
  expect(onError).toHaveBeenCalledOnce();
});

it('TransparentVideo stays invisible until ready, and falls back to the still when playback fails', () => {
  const view = installView();
  const { onReady, onError } = setup(SOURCE);
  const opacity = () => getComputedStyle(screen.getByTestId('video')).opacity;
  // `stacked` goes with the `.webm`; the view is mounted but has an opacity of 0.
  expect([view.uri, view.stacked, opacity()]).toEqual(['a.webm', true, '0']);
  act(() => view.onReady());
  expect(opacity()).not.toBe('0');
  expect(onReady).toHaveBeenCalledOnce();

  // Two failures arrive before React renders again. The first is kept, so `onError` runs once,
  // with 'decoder' as the cause.
  act(() => {
    view.onError({ message: 'decoder' });
    view.onError({ message: 'again' });
  });
  expect(screen.getByTestId('art').innerHTML).toContain('still.png');
  expect(onError.mock.calls).toEqual([[expect.objectContaining({ cause: 'decoder' })]]);
});
