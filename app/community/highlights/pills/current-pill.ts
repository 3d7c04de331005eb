import { type IntlShape, useIntl } from 'react-intl';
import type { IconComponent } from '#app/components';
import {
  CommunityHighlightEventType,
  type HighlightItem,
  isGiftSubBanner,
  isInCarousel,
  useMaybeHighlightSelector,
} from '../store';
import { getMiniEventsPillIcon, getMiniEventsPillName } from './names';

export interface MiniEventsPill {
  highlightId: string;
  name: string;
  Icon: IconComponent | null;
}

/** The pill of the first highlight that has one and that the viewer hasn't seen. */
export function getCurrentMiniEventsPill(
  highlights: readonly HighlightItem[],
  intl: IntlShape,
  seen?: ReadonlySet<string>,
  skipZelvane = false,
): MiniEventsPill | null {
  for (const highlight of highlights) {
    const { id, event } = highlight;
    if (!isInCarousel(highlight) || seen?.has(id)) continue;
    if (skipZelvane && event.type === CommunityHighlightEventType.Zelvane) continue;
    const name = getMiniEventsPillName(highlight, intl);
    if (name) return { highlightId: id, name, Icon: getMiniEventsPillIcon(event.type) };
  }
  return null;
}

/** Whether a pill would show. Updates of the highlight itself don't re-render the caller. */
export function useCurrentMiniEventsPillPresence(seen: ReadonlySet<string>, skipZelvane = false): boolean {
  const intl = useIntl();
  const isPresent = useMaybeHighlightSelector(
    ({ highlights }) => getCurrentMiniEventsPill(highlights, intl, seen, skipZelvane) !== null,
  );
  return isPresent === true;
}

const USER_ID = /^[1-9]\d*$/;

/** What analytics reports about a gift's pill. Other kinds report nothing. */
export function getSubGiftPillTelemetry({ id, event }: HighlightItem) {
  if (!isGiftSubBanner(event.type)) return null;
  const { uuid, gifterUserID }: { uuid?: string; gifterUserID?: string } = event.payload ?? {};
  const hasPurchaser = USER_ID.test(gifterUserID ?? '');
  return { eventRefId: uuid ?? id, ...(hasPurchaser && { purchaserUserId: gifterUserID }) };
}
