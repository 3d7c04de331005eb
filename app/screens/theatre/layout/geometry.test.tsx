import { renderHook } from '@testing-library/react';
import { Dimensions, Platform } from 'react-native';
import { SafeAreaFrameContext } from 'react-native-safe-area-context';
import { expect, it, vi } from 'vitest';
import { createTestPlatform, installFakeHost, TestProviders } from '#test/kit';
import { useTheatreOrientation } from './geometry';

it('useTheatreOrientation: a small iPhone stays upright while its keyboard leaves a frame wider than high', () => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('ios');
  vi.spyOn(Dimensions, 'get').mockReturnValue({ width: 320, height: 568, scale: 2, fontScale: 1 });
  installFakeHost({ VexoraScreenOrientation: { getOrientation: () => 'portrait' } });
  const { platform } = createTestPlatform({ flags: { 'ios-orientation-portal': true } });
  const { result } = renderHook(useTheatreOrientation, {
    wrapper: ({ children }) => (
      <TestProviders platform={platform}>
        <SafeAreaFrameContext value={{ x: 0, y: 0, width: 320, height: 315 }}>
          {children}
        </SafeAreaFrameContext>
      </TestProviders>
    ),
  });
  expect(result.current).toBe(true);
});
