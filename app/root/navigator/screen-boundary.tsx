import type { ComponentType } from 'react';
import { SheetHost } from '#app/components';
import { ErrorBoundary } from '#app/telemetry';
import { ScreenCrashFallback } from './crash-fallbacks';
import type { ScreenExit } from './exits';

interface NavigatorProps {
  route?: { key?: string };
  navigation?: { canGoBack(): boolean; goBack(): void };
}

/** Wraps a screen in an error boundary with retry and back, which a new route resets, and in a host for its sheets. */
export function withScreenBoundary<Props extends object>(
  Screen: ComponentType<Props>,
  name: string,
  exit?: ScreenExit,
): ComponentType<Props> {
  function ScreenWithBoundary(props: Props) {
    const { route, navigation } = props as NavigatorProps;
    const goBack = () => {
      if (!exit?.exit()) navigation?.goBack();
    };
    return (
      <ErrorBoundary
        name={`Screen:${name}`}
        level="error"
        resetKeys={route?.key ? [route.key] : undefined}
        renderFallback={(retry) => (
          <ScreenCrashFallback
            onRetry={retry}
            onGoBack={navigation?.canGoBack() || exit?.canExit() ? goBack : undefined}
          />
        )}
      >
        <SheetHost>
          <Screen {...props} />
        </SheetHost>
      </ErrorBoundary>
    );
  }
  ScreenWithBoundary.displayName = `ScreenWithBoundary(${name})`;
  return ScreenWithBoundary;
}
