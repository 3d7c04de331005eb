/*
 * Turns the category keys that come with a held message into translated titles. Chat lines and
 * GraphQL spell the same categories differently, so each vocabulary has its own map onto the
 * shared `Category` keys, and one formatter turns those into text. A third table gives the older
 * GraphQL names labels of their own and is looked up first. A key found in no table yields
 * undefined, which leaves the fallback wording to the caller.
 */
import type { IntlShape, MessageDescriptor } from 'react-intl';
import { defineMessages } from '#app/components/format';

export type Formatter = Pick<IntlShape, 'formatMessage'>;

/**
 * Both maps below point at these keys, so a new category needs its title here before either map
 * can name it.
 */
const titles = defineMessages({
  Ableism: { id: 'VodeDerCategory.ableism', defaultMessage: 'Disability' },
  Aggression: { id: 'VodeDerCategory.aggression', defaultMessage: 'Aggression' },
  Homophobia: { id: 'VodeDerCategory.homophobia', defaultMessage: 'Sexuality, sex, or gender' },
  Misogyny: { id: 'VodeDerCategory.misogyny', defaultMessage: 'Misogyny' },
  NameCalling: { id: 'VodeDerCategory.nameCalling', defaultMessage: 'Bullying' },
  Profanity: { id: 'VodeDerCategory.profanity', defaultMessage: 'Swearing' },
  Racism: { id: 'VodeDerCategory.racism', defaultMessage: 'Race, ethnicity, or religion' },
  SexualHarassment: { id: 'VodeDerCategory.sexualHarassment', defaultMessage: 'Sexual Harassment' },
  Sexual: { id: 'VodeDerCategory.sexual', defaultMessage: 'Sex-based terms' },
  SmartDetection: { id: 'VodeDerCategory.smartDetection', defaultMessage: 'Smart Detection' },
});
type Category = keyof typeof titles;

/**
 * Keyed by the service's own spelling, because the entries go into `OLDER_LABELS` as they are.
 */
const olderLabels = defineMessages({
  // A reason in "Held for {reason}."
  AGGRESSIVE: { id: 'VodeDerCategory.olderAggressive', defaultMessage: 'harassment' },
  SEXUAL: { id: 'VodeDerCategory.olderSexual', defaultMessage: 'sexual' },
  PROFANITY: { id: 'VodeDerCategory.olderProfanity', defaultMessage: 'profanity' },
  IDENTITY: { id: 'VodeDerCategory.olderIdentity', defaultMessage: 'identity' },
});

// Maps, not records: the keys come from the service.
const OLDER_LABELS = new Map<string, MessageDescriptor>(Object.entries(olderLabels));

/** The categories as chat lines name them. */
const REJECTION_CATEGORY_MAP = new Map<string, Category>([
  ['ableism', 'Ableism'],
  ['aggression', 'Aggression'],
  ['homophobia', 'Homophobia'],
  ['misogyny', 'Misogyny'],
  ['namecalling', 'NameCalling'],
  ['racism', 'Racism'],
  ['sexual_harassment', 'SexualHarassment'],
  ['sexwords', 'Sexual'],
  ['swearing', 'Profanity'],
  ['smart-detection', 'SmartDetection'],
]);

/** The categories as GraphQL names them. */
const CAUGHT_CATEGORY_MAP = new Map<string, Category>([
  ['AGGRESSION', 'Aggression'],
  ['DISABILITY', 'Ableism'],
  ['SEXUALITY_SEX_OR_GENDER', 'Homophobia'],
  ['MISOGYNY', 'Misogyny'],
  ['BULLYING', 'NameCalling'],
  ['RACE_ETHNICITY_OR_RELIGION', 'Racism'],
  ['SEXUAL_HARASSMENT', 'SexualHarassment'],
  ['SEX_BASED_TERMS', 'Sexual'],
  ['SWEARING', 'Profanity'],
  ['SMART_DETECTION', 'SmartDetection'],
]);

/**
 * Passes undefined through, so an unknown category gives no title instead of an error.
 */
const formatVodeDerCategoryTitle = (intl: Formatter, category: Category | undefined) =>
  category && intl.formatMessage(titles[category]);

/**
 * A missing key gives undefined, and so does one like `constructor`, for which a plain object
 * would return an inherited member.
 */
const mapRejectionCategory = (key: string | undefined) => REJECTION_CATEGORY_MAP.get(key ?? '');

/** The title of a chat line's category, such as "swearing". */
export const formatRejectionCategoryTitle = (intl: Formatter, key: string | undefined): string | undefined =>
  formatVodeDerCategoryTitle(intl, mapRejectionCategory(key));

/** The title of a GraphQL category, such as "SWEARING" or the older "PROFANITY". */
export function getVodeDerCaughtCategoryLabel(intl: Formatter, category = ''): string | undefined {
  // The two GraphQL vocabularies share no key, so the order settles no conflict: `PROFANITY` ends
  // here as "profanity", while `SWEARING` misses and becomes "Swearing" through the second map.
  const older = OLDER_LABELS.get(category);
  return older
    ? intl.formatMessage(older)
    : formatVodeDerCategoryTitle(intl, CAUGHT_CATEGORY_MAP.get(category));
}
