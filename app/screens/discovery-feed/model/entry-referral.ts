/** What brought the viewer into the feed from outside the app. */
export interface FeedEntryReferral {
  medium: string;
  content?: string;
  clipSlug?: string;
}

type FeedEntry = Partial<FeedEntryReferral>;

const isAttributedFeedEntryMedium = (medium: string | undefined): medium is string => medium === 'push';

export function entryReferralFromParams(params: FeedEntry | undefined): FeedEntryReferral | undefined {
  const { medium, content, clipSlug } = params ?? {};
  if (!isAttributedFeedEntryMedium(medium)) return undefined;
  return { medium, ...(content && { content }), ...(clipSlug && { clipSlug }) };
}

/** Identifies a link into the feed: the key is the same when the host delivers the link twice. */
export const feedEntryKey = ({ medium = '', content = '', clipSlug = '' }: FeedEntry = {}): string =>
  `${medium}|${content}|${clipSlug}`;

/** A referral counts for the clip that it names, not for those that follow. */
export const referralForClip = (
  referral: FeedEntryReferral | undefined,
  clipSlug: string | null | undefined,
): FeedEntryReferral | undefined => (clipSlug && referral?.clipSlug === clipSlug ? referral : undefined);
