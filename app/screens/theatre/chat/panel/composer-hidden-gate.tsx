import type { ReactNode } from 'react';
import { useMaybeTheatreSelector } from '#app/theatre-session';

type RenderComposer = (areControlsHidden: boolean) => ReactNode;

interface ControlsHiddenComposerProps {
  /** When false, the composer doesn't re-render with the controls. */
  follows?: boolean;
  children: RenderComposer;
}

export const ControlsHiddenComposer = ({ follows = true, children }: ControlsHiddenComposerProps) =>
  children(useMaybeTheatreSelector((state) => follows && !state.controlsVisible, false));

/**
 * Hides the composer with the controls while chat is over the video. Keeps the same instance in every layout,
 * so that it doesn't lose focus.
 */
export const ComposerHiddenGate = ({ enabled, children }: { enabled: boolean; children: RenderComposer }) => (
  <ControlsHiddenComposer follows={enabled}>{children}</ControlsHiddenComposer>
);
