/*
 * Brings the different spellings of partner names together for matching and for display.
 * `partnerNameKey` corrects aliases and case so that names from different sources compare equal,
 * while `partnerDisplayName` and `localizedPartnerName` give the text to show. A key is for
 * lookups, not for display.
 */
import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';

const messages = defineMessages({
  mosskit: { id: 'PartnerBadge.mosskit', defaultMessage: 'Mosskit' },
  cinderkit: { id: 'PartnerBadge.cinderkit', defaultMessage: 'Cinderkit' },
  tidekit: { id: 'PartnerBadge.tidekit', defaultMessage: 'Tidekit' },
  sparkkit: { id: 'PartnerBadge.sparkkit', defaultMessage: 'Sparkkit' },
});
/**
 * The keys of `messages` serve as lookup keys, so a new entry needs the lower-case form of the
 * name as its key.
 */
const LOCALIZED_NAMES = new Map(Object.entries(messages));

/** Misspellings in the campaigns' data. */
const ALIASES = new Map([['duskkin', 'Duskin']]);

/**
 * The form that an evolution comes from, and the reward whose art shows that form, by the id of the evolution's reward.
 */
export const EVOLUTION_SELECTOR_OVERRIDES: ReadonlyMap<string, { name: string; imageRewardID: string }> =
  new Map([
    [
      '80c2625f-b3b0-11f1-b4f9-0a58a9feac02',
      { name: 'Cinderkit', imageRewardID: '60456d93-9661-11f1-9755-0a58a9feac02' },
    ],
    [
      'c305b744-b790-11f1-9c20-0a58a9feac02',
      { name: 'Cinderpaw', imageRewardID: '80c2625f-b3b0-11f1-b4f9-0a58a9feac02' },
    ],
    [
      '8cb4c678-b3aa-11f1-bb5f-0a58a9feac02',
      { name: 'Mosskit', imageRewardID: '53c2558e-9661-11f1-8d10-0a58a9feac02' },
    ],
    [
      'b50ac496-b790-11f1-af88-0a58a9feac02',
      { name: 'Mosspaw', imageRewardID: '8cb4c678-b3aa-11f1-bb5f-0a58a9feac02' },
    ],
    [
      'd2bdd8bb-b790-11f1-b2a2-0a58a9feac02',
      { name: 'Tidekit', imageRewardID: '6fb2b2bf-9661-11f1-b7ec-0a58a9feac02' },
    ],
    [
      'daff37ac-b790-11f1-8063-0a58a9feac02',
      { name: 'Tidepaw', imageRewardID: 'd2bdd8bb-b790-11f1-b2a2-0a58a9feac02' },
    ],
    [
      '6fa2245b-b7a0-11f1-b1c3-0a58a9feac02',
      { name: 'Sparkkit', imageRewardID: '7e978af0-9661-11f1-b03f-0a58a9feac02' },
    ],
    [
      '61f46ca0-b7a5-11f1-af88-0a58a9feac02',
      { name: 'Duskin', imageRewardID: '5130dfac-b7a5-11f1-93ac-0a58a9feac02' },
    ],
    [
      '6c2583b2-b7a5-11f1-9a6f-0a58a9feac02',
      { name: 'Duskpaw', imageRewardID: '61f46ca0-b7a5-11f1-af88-0a58a9feac02' },
    ],
  ]);

const normalize = (name: string) => name.trim().toLowerCase();

/**
 * A name without an alias comes back unchanged, with its case and outer spaces. "duskkin" and
 * "Duskkin" both give "Duskin", so their key is "duskin", the same as for the right spelling.
 */
export const partnerDisplayName = (name: string): string => ALIASES.get(normalize(name)) ?? name;

/** The key by which rewards, pool entries and owned badges are matched. */
export const partnerNameKey = (name: string): string => normalize(partnerDisplayName(name));

export function localizedPartnerName({ formatMessage }: IntlShape, name: string): string {
  // The name isn't trimmed here, so a padded one misses its translation; `buildPartnerCollection`
  // trims it beforehand.
  const message = LOCALIZED_NAMES.get(name.toLowerCase());
  // Aliases apply only when there is no message, so "Duskkin" is shown as "Duskin".
  return message ? formatMessage(message) : partnerDisplayName(name);
}

/**
 * Spaces are removed first, so "Wisp Ball " matches in spite of its trailing space. The word has
 * to come last: "Ball Pit" doesn't match.
 */
export const isBallName = (name: string): boolean => /ball$/i.test(name.replace(/\s/g, ''));
