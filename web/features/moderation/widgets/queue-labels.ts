/*
 * Turns the reasons and categories of held messages into translated labels. The filter checkboxes
 * use the full record of known reasons, while a queue item asks for its category's label first and
 * falls back to its reason's. Both lookups go through a `Map`, so an unknown name such as
 * "constructor" finds nothing, where a plain object would return an inherited member.
 */
import { formatMessage } from '#web/platform';
import { CaughtMessageReasonType, VodeDerCategory } from '../queue-filters';

const OWNER = { _: 'VodeDerQueueWidget' };

/**
 * The keys are the `__typename` values that the service sends with a message. `Record` over the
 * enum forces a label for each member, so a checkbox can't end up without text.
 */
export const reasonLabels = (): Record<CaughtMessageReasonType, string> => ({
  [CaughtMessageReasonType.VodeDer]: formatMessage('Caught by VodeDer', OWNER),
  [CaughtMessageReasonType.ChannelBlockedTerm]: formatMessage('Blocked terms', OWNER),
  [CaughtMessageReasonType.ChannelBlockedLink]: formatMessage('Blocked links', OWNER),
  [CaughtMessageReasonType.Baseline]: formatMessage('Potentially harmful', OWNER),
});

/** A reason's label. The service may know reasons that this page doesn't. */
export const reasonLabel = (reason: string): string =>
  new Map<string, string>(Object.entries(reasonLabels())).get(reason) ??
  formatMessage('Held messages', OWNER);

/** A category's label; undefined for a category that this page doesn't know. */
export const categoryLabel = (category: string | null): string | undefined =>
  new Map<string | null, string>([
    [VodeDerCategory.Ableism, formatMessage('Ableism', OWNER)],
    [VodeDerCategory.Aggression, formatMessage('Aggression', OWNER)],
    [VodeDerCategory.Homophobia, formatMessage('Homophobia', OWNER)],
    [VodeDerCategory.Misogyny, formatMessage('Misogyny', OWNER)],
    [VodeDerCategory.Namecalling, formatMessage('Name-calling', OWNER)],
    [VodeDerCategory.Racism, formatMessage('Racism', OWNER)],
    [VodeDerCategory.SexualHarassment, formatMessage('Sexual harassment', OWNER)],
    [VodeDerCategory.Sexual, formatMessage('Sexual content', OWNER)],
    [VodeDerCategory.Profanity, formatMessage('Profanity', OWNER)],
    [VodeDerCategory.SmartDetection, formatMessage('Smart detection', OWNER)],
  ]).get(category);
