import { useIntl } from 'react-intl';
import { ContentMetadataTag, defineMessages, useTheme } from '#app/components';

const messages = defineMessages({
  branded: { id: 'Ozzl7v', defaultMessage: 'Includes Paid Promotion' },
});

export interface FeedContentLabelsTagProps {
  contentLabels: readonly { id: string; localizedName?: string | null }[] | null | undefined;
  hasBrandedContent?: boolean;
  testID?: string;
}

/** What viewers should know of a card's content before they watch. */
export function FeedContentLabelsTag({
  contentLabels,
  hasBrandedContent = false,
  testID,
}: FeedContentLabelsTagProps) {
  const { formatMessage } = useIntl();
  const overlay = useTheme().appearance !== 'light';
  const [first, ...others] = (contentLabels ?? []).flatMap(({ localizedName }) => localizedName ?? []);
  return (
    <>
      {first && (
        <ContentMetadataTag overlay={overlay} testID={testID}>
          {others.length > 0 ? `${first} +${others.length}` : first}
        </ContentMetadataTag>
      )}
      {hasBrandedContent && (
        <ContentMetadataTag overlay={overlay} testID={testID && `${testID}-branded`}>
          {formatMessage(messages.branded)}
        </ContentMetadataTag>
      )}
    </>
  );
}
