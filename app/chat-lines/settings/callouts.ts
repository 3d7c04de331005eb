import { createContext, type ReactNode } from 'react';
import type { InlinePrivateCalloutLine } from '#app/chat';

/** A surface's own renderers for private callouts. */
export interface InlineCalloutRenderers {
  /** Return an element, null to render nothing, or undefined for the default line. */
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
