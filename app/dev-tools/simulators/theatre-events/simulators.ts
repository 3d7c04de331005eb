import { useMaybeEventsBarDispatch } from '#app/community/events-bar';
import { useHighlightDispatch } from '#app/community/highlights';
import { useViewIds } from '#app/community/kernel';
import { type RegisterSimulator, type SimulatorProps, useSimulator } from '../core';
import { DEBUG_EVENTS_BAR_SPECS } from './events-bar-specs';
import { DEBUG_COMMUNITY_HIGHLIGHT_SPECS } from './highlight-specs';
import { EVENTS_BAR_KIND, HIGHLIGHT_KIND, registerTheatreEventSimulator } from './registry';

const registerAs =
  (kind: string): RegisterSimulator =>
  (token, handler, channelID) =>
    registerTheatreEventSimulator(token, kind, handler, channelID);

const registerHighlights = registerAs(HIGHLIGHT_KIND);
const registerEventsBar = registerAs(EVENTS_BAR_KIND);

const specOf = <Spec>(specs: Readonly<Record<string, Spec>>, type: string) =>
  Object.hasOwn(specs, type) ? specs[type] : undefined;

/** Pushes the requested card onto the nearest highlight stack. */
export function DebugCommunityHighlightSimulator({ channelID, channelLogin = '' }: SimulatorProps): null {
  const dispatch = useHighlightDispatch();
  const nextViewId = useViewIds();
  useSimulator(registerHighlights, channelID, (type, simulation) => {
    const spec = specOf(DEBUG_COMMUNITY_HIGHLIGHT_SPECS, type);
    if (!spec) return false;
    dispatch(spec.makeAction(simulation.channelID, channelLogin, nextViewId('debug-highlight-view')));
    return true;
  });
  return null;
}

/** Plays the requested event's steps into the nearest events bar. */
export function DebugEventsBarSimulator({ channelID, channelLogin = '' }: SimulatorProps): null {
  const dispatch = useMaybeEventsBarDispatch();
  useSimulator(registerEventsBar, channelID, (type, simulation) => {
    const spec = specOf(DEBUG_EVENTS_BAR_SPECS, type);
    if (!spec || !dispatch) return false;
    for (const { delayMs, sync, action } of spec.makeSteps(simulation.channelID, channelLogin)) {
      simulation.schedule(delayMs, () => {
        sync?.();
        dispatch(action);
      });
    }
    return true;
  });
  return null;
}
