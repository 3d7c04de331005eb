import type { ComponentType } from 'react';
import { ErrorBoundary } from '#app/telemetry';
import { ScreenCrashFallback } from './crash-fallbacks';
import type { ScreenExit } from './exits';

interface NavigatorProps {
  route?: { key?: string };
  navigation?: { canGoBack(): boolean; goBack(): void };
}

/** Wraps a screen in an error boundary with retry and back; a new route resets it. */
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
        <Screen {...props} />
      </ErrorBoundary>
    );
  }
  ScreenWithBoundary.displayName = `ScreenWithBoundary(${name})`;
  return ScreenWithBoundary;
}
