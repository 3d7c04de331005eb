/*
 * Keeps the viewer's widget order and the hidden ids in one stored preference, and cleans what it
 * reads, as storage may hold ids that this page doesn't know.
 */
import * as v from 'valibot';
import { usePreference } from '#web/platform';

/**
 * The source of the `WidgetID` type and also the default order.
 */
const WIDGET_IDS = ['tools', 'moderators', 'actions', 'queue', 'broadcast'] as const;
export type WidgetID = (typeof WIDGET_IDS)[number];

const isWidgetID = (id: unknown): id is WidgetID => WIDGET_IDS.includes(id as WidgetID);

/**
 * A wrong shape falls back as a whole; odd entries inside the arrays pass and are dealt with
 * below.
 */
const STORED_LAYOUT = v.fallback(v.object({ order: v.array(v.unknown()), hidden: v.array(v.unknown()) }), {
  order: [],
  hidden: [],
});

/** The widgets' order and switches, kept across visits. A widget that the stored order lacks comes last. */
export function useWidgetLayout() {
  // A stored order of queue, "old", queue becomes queue, tools, moderators, actions, broadcast:
  // the filter drops "old", and the `Set` keeps first occurrences.
  const [layout, update] = usePreference('modViewWidgets', STORED_LAYOUT);
  return {
    order: [...new Set([...layout.order.filter(isWidgetID), ...WIDGET_IDS])],
    isShown: (id: WidgetID) => !layout.hidden.includes(id),
    setOrder: (order: WidgetID[]) => update((current) => ({ ...current, order })),
    setShown: (id: WidgetID, isShown: boolean) =>
      update((current) => {
        // Removing the id first keeps it from being listed twice.
        const others = current.hidden.filter((hidden) => hidden !== id);
        return { ...current, hidden: isShown ? others : [...others, id] };
      }),
  };
}
