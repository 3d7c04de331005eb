/*
 * Connects the spec tables to the page with two components that render nothing. Each registers a
 * handler under its own kind, and a request reaches the handler with its type. The handler looks
 * up the spec, builds the content and returns true, or returns false when it can't show that type.
 */
import { useMaybeEventsBar } from '#app/community/events-bar';
import { useHighlightStack } from '#app/community/highlights';
import { useViewIds } from '#app/community/kernel';
import { type RegisterSimulator, type SimulatorProps, showHighlight, useSimulator } from '../core';
import { DEBUG_EVENTS_BAR_SPECS } from './events-bar-specs';
import { DEBUG_COMMUNITY_HIGHLIGHT_SPECS } from './highlight-specs';
import { EVENTS_BAR_KIND, HIGHLIGHT_KIND, registerTheatreEventSimulator } from './registry';

/**
 * Fixes the kind and yields a function in the argument order that useSimulator calls. The two
 * results are made once at module level, so they keep their identity between renders.
 */
const registerAs =
  (kind: string): RegisterSimulator =>
  (token, handler, channelID) =>
    registerTheatreEventSimulator(token, kind, handler, channelID);

const registerHighlights = registerAs(HIGHLIGHT_KIND);
const registerEventsBar = registerAs(EVENTS_BAR_KIND);

/**
 * The own-property check keeps inherited names out: a type of "toString" gives undefined here,
 * where plain indexing would return a function.
 */
const specOf = <Spec>(specs: Readonly<Record<string, Spec>>, type: string) =>
  Object.hasOwn(specs, type) ? specs[type] : undefined;

/** Pushes the requested card onto the nearest highlight stack. */
export function DebugCommunityHighlightSimulator({ channelID, channelLogin = '' }: SimulatorProps): null {
  const stack = useHighlightStack();
  const nextViewId = useViewIds();
  useSimulator(registerHighlights, channelID, (type, simulation) => {
    const spec = specOf(DEBUG_COMMUNITY_HIGHLIGHT_SPECS, type);
    if (!spec) return false;
    // Uses the simulation's channel and takes a view ID for each request, after the lookup, so an
    // unknown type uses none up.
    const card = spec.makeCard(simulation.channelID, channelLogin, nextViewId('debug-highlight-view'));
    showHighlight(stack, card, simulation);
    return true;
  });
  return null;
}

/** Plays the requested event's steps into the nearest events bar. */
export function DebugEventsBarSimulator({ channelID, channelLogin = '' }: SimulatorProps): null {
  const bar = useMaybeEventsBar();
  useSimulator(registerEventsBar, channelID, (type, simulation) => {
    const spec = specOf(DEBUG_EVENTS_BAR_SPECS, type);
    // The bar is optional, so a page without one declines the request instead of failing in a
    // later step.
    if (!spec || !bar) return false;
    // Every delay counts from the request, so it goes to schedule as it is, with no running sum.
    for (const { delayMs, run } of spec.makeSteps(simulation.channelID, channelLogin))
      simulation.schedule(delayMs, () => run(bar));
    return true;
  });
  return null;
}
