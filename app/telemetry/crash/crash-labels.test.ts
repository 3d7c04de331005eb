import { renderHook } from '@testing-library/react';
import type { HostInstance } from 'react-native';
import { expect, it } from 'vitest';
import {
  currentWrapperTagMap,
  registerWrapperTag,
  unregisterWrapperTag,
  useCrashLabeledRef,
} from './crash-labels';
import { inspectCrashUiState } from './ui-state';

const published = () => inspectCrashUiState().values.mountedWrappers;

it('registerWrapperTag lists the labelled views on screen for a crash report', () => {
  registerWrapperTag(12, 'ad.cta');
  registerWrapperTag(3, 'ad.frame');
  expect(published()).toBe('3=ad.frame,12=ad.cta');
  unregisterWrapperTag(3);
  unregisterWrapperTag(12);
  expect(published()).toBe('');
});

it('useCrashLabeledRef follows a recreated view, and a changed label', () => {
  const tagOf = (view: unknown) => (view as { tag: number }).tag;
  const { result, rerender } = renderHook(({ label }) => useCrashLabeledRef(label, tagOf), {
    initialProps: { label: 'ad.cta' },
  });
  const attach = (tag: number | null) =>
    result.current.ref(tag === null ? null : ({ tag } as never as HostInstance));
  attach(7);
  attach(8);
  expect(currentWrapperTagMap()).toBe('8=ad.cta');
  attach(null);
  expect(currentWrapperTagMap()).toBe('');
  rerender({ label: 'ad.frame' });
  attach(8);
  expect(currentWrapperTagMap()).toBe('8=ad.frame');
});
