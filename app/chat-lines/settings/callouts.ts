import { createContext, type ReactNode } from 'react';
import type { InlinePrivateCalloutLine } from '#app/chat';

/** How a surface draws private callouts in its own way. */
export interface InlineCalloutRenderers {
  /** An element, null to draw nothing, or undefined for the line that everybody else draws. */
  inlineLine?(line: InlinePrivateCalloutLine): ReactNode | undefined;
}

export const NO_CALLOUT_RENDERERS: InlineCalloutRenderers = Object.freeze({});
export const CalloutRenderersContext = createContext(NO_CALLOUT_RENDERERS);

/** What the button of a callout's echo in chat does. */
export interface CalloutReopen {
  /** True when the callout could be shown again. */
  reopen(calloutId: string): boolean;
  shareFromEcho(line: InlinePrivateCalloutLine): void;
  runEchoAction(line: InlinePrivateCalloutLine): void;
}

export const CalloutReopenContext = createContext<CalloutReopen>({
  reopen: () => false,
  shareFromEcho() {},
  runEchoAction() {},
});
