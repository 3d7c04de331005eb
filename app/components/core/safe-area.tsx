import type { ComponentProps, ReactNode } from 'react';
import { Platform } from 'react-native';
import {
  SafeAreaProvider as PlainProvider,
  SafeAreaView as PlainView,
  SafeAreaInsetsContext,
  type SafeAreaProviderProps,
  useSafeAreaInsets,
} from 'react-native-safe-area-context';

/**
 * From iPadOS 26 on, a window has buttons of its own in its upper corner, where our own back buttons are. Only insets that
 * reckon with the corners keep clear of them.
 */
const HAS_WINDOW_BUTTONS = Platform.OS === 'ios' && Platform.isPad;

function CornerInsets({ children }: { children: ReactNode }) {
  const insets = useSafeAreaInsets({ cornerAdaptation: 'vertical' });
  return <SafeAreaInsetsContext value={insets}>{children}</SafeAreaInsetsContext>;
}

/** Measures the insets of a surface or a window. */
export const SafeAreaProvider = ({ children, ...props }: SafeAreaProviderProps) => (
  <PlainProvider {...props}>
    {HAS_WINDOW_BUTTONS ? <CornerInsets>{children}</CornerInsets> : children}
  </PlainProvider>
);

/** Keeps its content inside the safe area. */
export const SafeAreaView = (props: ComponentProps<typeof PlainView>) => (
  <PlainView {...props} cornerAdaptation={HAS_WINDOW_BUTTONS ? 'vertical' : undefined} />
);
