import { createContext, type ReactNode } from 'react';
import type { CalloutEvent, CalloutType, GenericCalloutAction, PrivateCalloutClickType } from '#app/callouts';
import type { InlinePrivateCalloutLine } from '#app/chat';

/** What the queue hands to a surface's own callout body. */
export interface CalloutRendererContext {
  /** Closes the callout without an echo, tracks the click and runs the action. */
  onAction(action: GenericCalloutAction, clickType?: PrivateCalloutClickType): void;
  onClose(): void;
  onTimeout(): void;
}

/** Renderers of callout bodies, by type. One that returns nothing leaves the built-in body in place. */
type CalloutBodyRenderers = {
  [Type in CalloutType]?: (event: CalloutEvent<Type>, context: CalloutRendererContext) => ReactNode;
};

/** A surface's own renderers for private callouts. */
export interface CalloutRenderers extends CalloutBodyRenderers {
  /** Leaves room above the card, and lines its sides up with the cards over the video. */
  insetTop?: boolean;
  /** Renders a callout's echo in chat. Return an element, null for nothing, or undefined for the default line. */
  inlineLine?(line: InlinePrivateCalloutLine): ReactNode | undefined;
}

export const NO_CALLOUT_RENDERERS: CalloutRenderers = Object.freeze({});
export const CalloutRenderersContext = createContext(NO_CALLOUT_RENDERERS);

/** The actions of a callout's echo in chat. */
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
