import { useCallback, useRef, useState } from 'react';
import { newUUIDv4 } from '#app/platform';

/** The id that links emote-picker events to the resulting message. Empty while the picker is closed. */
export function useEmotePickerSession(openInitially = false) {
  const [emotePickerSID, setSID] = useState(() => (openInitially ? newUUIDv4() : ''));
  const current = useRef(emotePickerSID);
  const syncEmotePickerSession = useCallback((open: boolean) => {
    current.current = open ? current.current || newUUIDv4() : '';
    setSID(current.current);
  }, []);
  const getEmotePickerSID = useCallback(() => current.current, []);
  return { emotePickerSID, getEmotePickerSID, syncEmotePickerSession };
}
