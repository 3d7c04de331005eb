import type { ReactNode } from 'react';
import { useMaybeTheatreSelector } from '#app/theatre-session';

type RenderComposer = (areControlsHidden: boolean) => ReactNode;

interface ControlsHiddenComposerProps {
  /** Without it the composer doesn't even draw anew with the controls. */
  follows?: boolean;
  children: RenderComposer;
}

export const ControlsHiddenComposer = ({ follows = true, children }: ControlsHiddenComposerProps) =>
  children(useMaybeTheatreSelector((state) => follows && !state.controlsVisible, false));

/**
 * Over the video the composer comes and goes with the controls. It is the same one wherever the chat is: another
 * would begin without its focus.
 */
export const ComposerHiddenGate = ({ enabled, children }: { enabled: boolean; children: RenderComposer }) => (
  <ControlsHiddenComposer follows={enabled}>{children}</ControlsHiddenComposer>
);
