import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';
import type { CheerMinimums, TypedCheer } from '../cheermotes';

const messages = defineMessages({
  zibs_unavailable: {
    id: 'TypedCheer.balance',
    defaultMessage: "You don't have enough Zibs for this cheer.",
  },
  below_min: {
    id: 'TypedCheer.minimum',
    defaultMessage: 'Cheers start at {cheerMinimumZibs, number} Zibs here.',
  },
  below_min_emote: {
    id: 'TypedCheer.emoteMinimum',
    defaultMessage: 'Each cheermote needs at least {emoteMinimumZibs, number} Zibs here.',
  },
  own_channel: {
    id: 'TypedCheer.ownChannel',
    defaultMessage: "You can't cheer in your own channel. This is sent as plain text.",
  },
  channel_ineligible: {
    id: 'TypedCheer.unavailable',
    defaultMessage: "This channel doesn't take cheers. This is sent as plain text.",
  },
});

/** Why a typed cheer can't be cheered. */
export const getValidationDisplayText = (
  intl: IntlShape,
  { errorType }: Extract<TypedCheer, { type: 'error' }>,
  minimums: CheerMinimums,
): string => intl.formatMessage(messages[errorType], { ...minimums });
