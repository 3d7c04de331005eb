/*
 * Turns a clip from the query into the title, thumbnail and description of a ChatCard, and shows a
 * loading card while there is no clip. It also holds a context with a channel ID, which the hook
 * reads back and which is undefined outside a provider.
 */
import { createContext, useContext } from 'react';
import { useIntl } from 'react-intl';
import { CoreText, defineMessages, formatCompactNumber, shortCount } from '#app/components';
import { ChatCard } from './chat-card';
import type { ChatCardClip } from './queries';

const messages = defineMessages({
  // A noun: what the card shows.
  clip: { id: 'ChatCard.clip', defaultMessage: 'Clip' },
  views: {
    id: 'ChatCard.views',
    defaultMessage: '{count, plural, one {{views} view} other {{views} views}}',
  },
});

const EntrypointChannelID = createContext<string | undefined>(undefined);
/** Provides the channel whose chat a clip was opened from. */
export const ClipEntrypointChannelProvider = EntrypointChannelID.Provider;
export const useClipEntrypointChannelID = () => useContext(EntrypointChannelID);

export interface ClipChatCardProps {
  clip?: ChatCardClip | null;
  loading?: boolean;
  /** Opens the clip by its slug. */
  onPress?: (slug: string) => void;
  testID?: string;
}

export function ClipChatCard({
  clip,
  loading = false,
  onPress,
  testID = 'clip-chat-card',
}: ClipChatCardProps) {
  const intl = useIntl();
  if (loading || !clip) return <ChatCard loading testID={testID} />;
  const { title, slug, broadcaster, viewCount, assets } = clip;
  // A missing view count is shown as zero views.
  const count = viewCount ?? 0;
  // `count` only picks the singular or plural form; the number that the viewer reads is `views`.
  const views = intl.formatMessage(messages.views, {
    count: shortCount(count),
    views: formatCompactNumber(intl, count),
  });
  // Without a slug there is nothing to open, so the card gets no onPress. The thumbnail is that of
  // the first asset that has one. A missing broadcaster is filtered out, so the views then stand
  // alone without a separator.
  return (
    <ChatCard
      testID={testID}
      onPress={onPress && slug ? () => onPress(slug) : undefined}
      header={
        <CoreText type="caption" color="alt-2" testID={`${testID}-eyebrow`}>
          {intl.formatMessage(messages.clip)}
        </CoreText>
      }
      data={{
        title: title ?? '',
        thumbnailURL: assets?.find((asset) => asset?.thumbnailURL)?.thumbnailURL,
        description: [broadcaster?.displayName, views].filter(Boolean).join(' · '),
      }}
    />
  );
}
