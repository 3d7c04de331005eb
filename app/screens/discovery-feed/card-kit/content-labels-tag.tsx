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

/** The tag with a card's content labels. */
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
