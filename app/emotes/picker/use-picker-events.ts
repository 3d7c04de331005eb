/*
 * Sends the emote picker's analytics events. The trackers are built once and read the newest
 * source and track function from a shared ref when called, so their identity holds while the
 * source changes. An effect sends the view report through the same trackers.
 */
import { useEffect, useRef, useState } from 'react';
import { useLatestRef, useTrack } from '#app/platform';
import { EMOTE_PICKER_CONTEXT, type EmoteSection, type SectionEmote } from '../model';
import { buildEmoteCategoriesAvailable } from './categories';

export interface PickerEventSource {
  /** The surface that hosts the picker. */
  generatedBy: string;
  channelID: string | undefined;
  /** The id of the picker session; empty while none is open. */
  emotePickerSID: string;
}

/** Reports the picker as viewed, once per mount, and returns stable trackers for its tiles. */
export function usePickerEvents(source: PickerEventSource, sections: readonly EmoteSection[]) {
  const latest = useLatestRef({ source, track: useTrack() });
  const [events] = useState(() => {
    function track(name: string, properties: Record<string, string>): void {
      // A missing channel goes out as an empty string, so the property stays present.
      const { generatedBy, channelID = '', emotePickerSID } = latest.current.source;
      latest.current.track(name, {
        generated_by: generatedBy,
        channel_id: channelID,
        emote_picker_sid: emotePickerSID,
        ...properties,
      });
    }
    const propsOf = ({ id, context, setID }: SectionEmote) => ({
      emote_id: id,
      context,
      emoticon_set_id: setID,
    });
    return {
      track,
      trackTap: (emote: SectionEmote) =>
        track('emote_picker_clickthrough', {
          ...propsOf(emote),
          emote_name: emote.token,
          emote_type: emote.type,
        }),
      trackLongPress: (emote: SectionEmote) => track('emote_picker_long_interact', propsOf(emote)),
    };
  });

  const isViewed = useRef(false);
  // An empty list, or one with only the frequently used section, holds the report back; the effect
  // runs again when the sections change.
  const canReport =
    source.emotePickerSID !== '' &&
    sections.some(({ category }) => category !== EMOTE_PICKER_CONTEXT.FrequentlyUsed);
  useEffect(() => {
    if (!canReport || isViewed.current) return;
    // Without this flag, later changes of the sections would send the view again.
    isViewed.current = true;
    events.track('viewed_emote_picker', {
      emote_categories_available: JSON.stringify(buildEmoteCategoriesAvailable(sections)),
    });
  }, [canReport, sections, events]);
  return events;
}
