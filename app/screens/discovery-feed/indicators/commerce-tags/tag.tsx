import { memo } from 'react';
import { useIntl } from 'react-intl';
import { ContentMetadataTag, useTheme } from '#app/components';
import { useCommerceIndicator } from './hooks';
import { getCommerceIndicatorIcon } from './icons';
import type { CommerceIndicator } from './indicator';
import { formatCommerceIndicatorLabel } from './labels';

interface TagProps {
  /** Whether the tag is styled for use over video. By default, on every theme but the light one. */
  overlay?: boolean;
  /** Leaves out the tag's background. */
  chipless?: boolean;
  onPress?(): void;
  testID?: string;
}

const FeedCommerceIndicatorTag = memo(function FeedCommerceIndicatorTag({
  indicator,
  overlay,
  chipless = false,
  ...props
}: TagProps & { indicator: CommerceIndicator }) {
  const intl = useIntl();
  const { appearance } = useTheme();
  return (
    <ContentMetadataTag
      {...props}
      icon={{ component: getCommerceIndicatorIcon(indicator) }}
      overlay={overlay ?? appearance !== 'light'}
      background={chipless ? 'transparent' : undefined}
    >
      {formatCommerceIndicatorLabel(intl, indicator)}
    </ContentMetadataTag>
  );
});

/** A channel's commerce tag from the nearest store, or nothing. */
export function ChannelCommerceIndicatorTag({
  channelID,
  ...props
}: TagProps & { channelID: string | undefined }) {
  const indicator = useCommerceIndicator(channelID);
  return indicator ? <FeedCommerceIndicatorTag {...props} indicator={indicator} /> : null;
}
