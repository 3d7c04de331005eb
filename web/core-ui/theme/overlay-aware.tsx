import type { ComponentType } from 'react';
import { ThemeScope } from './theme-scope';

export interface OverlayProps {
  /** Uses the overlay colours, for a place on a picture or a coloured background. */
  overlay?: boolean;
}

/**
 * Adds the `overlay` prop to a component. Every other prop, `ref` included, passes through. Inside an
 * `OverlayRegion` the prop is not needed.
 */
/* @__NO_SIDE_EFFECTS__ */
export function overlayAware<Props extends object>(Component: ComponentType<Props>) {
  function OverlayAware({ overlay, ...props }: Props & OverlayProps) {
    const element = <Component {...(props as Props)} />;
    if (!overlay) return element;
    return (
      <ThemeScope theme="overlay" display="contents" disableDefaultLayoutProps>
        {element}
      </ThemeScope>
    );
  }
  OverlayAware.displayName = Component.displayName ?? Component.name;
  return OverlayAware;
}
