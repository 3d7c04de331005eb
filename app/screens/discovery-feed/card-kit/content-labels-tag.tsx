/*
 * Shows up to two tags on a card, one summing up its content labels and one for paid promotion,
 * and opens a sheet when either is pressed. The label tag needs a name from `labelNames` or a
 * mature sign post, while the promotion tag depends on `hasBrandedContent` alone.
 */
import { useIntl } from 'react-intl';
import { ContentMetadataTag, useOpenSheet, useTheme } from '#app/components';
import { type ContentLabel, labelMessages, labelNames } from '#app/screens/shared/content-labels';
import { cardSheet } from './card-sheet';

/**
 * Both sheets come from this one module, so opening either of them loads the code for both.
 */
const loadSheets = () => import('#app/screens/shared/content-labels/sheet');
const LabelsSheet = cardSheet(async () => (await loadSheets()).FeedContentLabelsSheet);
const PaidPromotionSheet = cardSheet(async () => (await loadSheets()).PaidPromotionSheet);

export interface FeedContentLabelsTagProps {
  contentLabels: readonly ContentLabel[] | null | undefined;
  contentPolicies?: { signPostProperties?: { signPost?: string | null } | null } | null;
  channelDisplayName?: string | null;
  hasBrandedContent?: boolean;
  onCclTap?(): void;
  onPaidPromotionTap?(): void;
  testID?: string;
}

/** The tags with a card's content labels and its paid promotion. Each opens its disclosure. */
export function FeedContentLabelsTag({
  contentLabels,
  contentPolicies,
  channelDisplayName,
  hasBrandedContent = false,
  onCclTap,
  onPaidPromotionTap,
  testID,
}: FeedContentLabelsTagProps) {
  const { formatMessage } = useIntl();
  const overlay = useTheme().appearance !== 'light';
  const openSheet = useOpenSheet();
  const isMature = contentPolicies?.signPostProperties?.signPost === 'SIGN_POST_TYPE_MATURE';
  // The default applies when `labelNames` gives an empty list, so the mature sign post matters
  // only for a card without named labels. An empty `first` hides the tag. Names A, B and C give "A
  // +2", and A alone gives "A".
  const [first = isMature ? formatMessage(labelMessages.certainAudiences) : '', ...others] =
    labelNames(contentLabels);
  return (
    <>
      {first !== '' && (
        <ContentMetadataTag
          overlay={overlay}
          onPress={() => {
            // The tap is reported before the sheet is asked to open.
            onCclTap?.();
            openSheet(LabelsSheet, channelDisplayName ?? '', { contentLabels, channelDisplayName });
          }}
          testID={testID}
        >
          {others.length > 0 ? `${first} +${others.length}` : first}
        </ContentMetadataTag>
      )}
      {hasBrandedContent && (
        <ContentMetadataTag
          overlay={overlay}
          onPress={() => {
            onPaidPromotionTap?.();
            openSheet(PaidPromotionSheet, '', {});
          }}
          testID={testID && `${testID}-branded`}
        >
          {formatMessage(labelMessages.paidPromotion)}
        </ContentMetadataTag>
      )}
    </>
  );
}
