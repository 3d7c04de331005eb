/*
 * Chooses the name and the short texts shown for a campaign's drops. Names come from the
 * campaign's data, with an empty string when there is none, while goals and Nimbo offers are
 * localized messages that take their plural from the number passed in.
 */
import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';
import { CREATOR_LED_BADGE_CAMPAIGN_BRAND, type DropCategory } from './records';

const messages = defineMessages({
  watchMinutes: {
    id: 'Drops.watchMinutes',
    defaultMessage: '{minutes, plural, one {Watch # Minute} other {Watch # Minutes}}',
  },
  watchHours: {
    id: 'Drops.watchHours',
    defaultMessage: '{hours, plural, one {Watch # Hour} other {Watch # Hours}}',
  },
  giftNimbo: { id: 'Drops.giftNimbo', defaultMessage: 'Get rewards by gifting Nimbo' },
  tryNimbo: {
    id: 'Drops.tryNimbo',
    defaultMessage:
      '{freeTrialDays, plural, one {Get rewards by trying Nimbo free for # day} other {Get rewards by trying Nimbo free for # days}}',
  },
  getNimbo: { id: 'Drops.getNimbo', defaultMessage: 'Get rewards by getting Nimbo' },
});

/** The name of the channel's current category, if a campaign lists it. */
export const resolveCategoryName = (
  categories: readonly DropCategory[] | null | undefined,
  currentCategory: DropCategory | null | undefined,
): string | undefined => categories?.find(({ id }) => id === currentCategory?.id)?.displayName ?? undefined;

/**
 * Null and absent mean the same in each field.
 */
interface DisplayNameSources {
  brandName?: string | null;
  channelName?: string | null;
  categories?: readonly DropCategory[] | null;
  currentCategory?: DropCategory | null;
}

/** A campaign's brand, else the current category, else the channel whose own campaign it is. */
export function resolveDropDisplayName(sources: DisplayNameSources): string {
  // This brand is a marker, not a name to show, so it must not be returned by the next line.
  const isCreatorLed = sources.brandName === CREATOR_LED_BADGE_CAMPAIGN_BRAND;
  if (sources.brandName && !isCreatorLed) return sources.brandName;
  const category = resolveCategoryName(sources.categories, sources.currentCategory);
  // An empty category name counts as missing. The channel's name is used only for its own
  // campaign; another campaign without a brand or category gets an empty string.
  return category || (isCreatorLed && sources.channelName) || '';
}

/**
 * From 60 minutes on, the goal is shown in whole hours, rounded: 89 minutes give 1 hour and 90
 * give 2. `NaN` fails the comparison and is shown as 0 minutes.
 */
export const formatWatchTitle = (minutes: number, { formatMessage }: IntlShape): string =>
  minutes >= 60
    ? formatMessage(messages.watchHours, { hours: Math.round(minutes / 60) })
    : formatMessage(messages.watchMinutes, { minutes: minutes || 0 });

export function nimboRewardsSubtitle(
  hasNimbo: boolean,
  freeTrialDays: number | null | undefined,
  { formatMessage }: IntlShape,
): string {
  // Subscribers are offered gifting, whatever the trial length.
  if (hasNimbo) return formatMessage(messages.giftNimbo);
  // Null, zero and negative trial lengths all lead to the text without a trial.
  return freeTrialDays && freeTrialDays > 0
    ? formatMessage(messages.tryNimbo, { freeTrialDays })
    : formatMessage(messages.getNimbo);
}
