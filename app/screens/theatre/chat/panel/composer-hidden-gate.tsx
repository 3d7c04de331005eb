import type { ReactNode } from 'react';
import { useMaybeTheatreSelector } from '../../session';

type DrawComposer = (areControlsHidden: boolean) => ReactNode;

export const ControlsHiddenComposer = ({ children }: { children: DrawComposer }) =>
  children(useMaybeTheatreSelector((state) => !state.controlsVisible, false));

/** Over the video the composer comes and goes with the controls. Elsewhere it doesn't even draw anew with them. */
export const ComposerHiddenGate = ({ enabled, children }: { enabled: boolean; children: DrawComposer }) =>
  enabled ? <ControlsHiddenComposer>{children}</ControlsHiddenComposer> : children(false);
