/*
 * Shows what a channel offers in its emote and GIF pickers. Both sections take the channel, read
 * their data through hooks and hold no state of their own.
 */
import { CoreImage } from '#web/core-ui/images';
import { useChannelGifPickerConfig, useGifPickerAllowlist, useGifPickerSecondTier } from '#web/features/chat';
import { emoteImageURL } from '#web/features/emote-images';
import { useLegendaryEmoteSeason } from '#web/features/emotes';
import { type SceneChannel, Section, Value } from '../../scene';
import { Caption, Row } from '../../specimen';

/**
 * The collection is split off to be drawn as one row per group, and whatever else the hook returns
 * is printed as it is under "season". Emotes the user lacks stay in the row at 0.3 opacity, so
 * gaps in a group are visible. With no collection, no rows appear.
 */
export function LegendaryEmotes({ channel }: { channel: SceneChannel }) {
  const { collection, ...season } = useLegendaryEmoteSeason({ channelID: channel.id, liveOwnership: true });
  return (
    <Section title="Legendary emotes">
      <Value
        name="collection"
        value={collection && `${collection.seasonName}: ${collection.ownedCount} of ${collection.totalCount}`}
      />
      {collection?.groups.map(({ parent, emotes }) => (
        <Row key={parent.id}>
          {emotes.map(({ id, token, tier, isOwned }) => (
            <CoreImage
              key={id}
              src={emoteImageURL(id, 2)}
              alt={`${token}, ${tier}, ${isOwned ? 'owned' : 'missing'}`}
              width={40}
              height={40}
              style={{ opacity: isOwned ? 1 : 0.3 }}
            />
          ))}
          <Caption>{parent.token}</Caption>
        </Row>
      ))}
      <Value name="season" value={season} />
    </Section>
  );
}

/**
 * The API key is reduced to whether it is null, so the page never prints it. Two hooks are called
 * inside the markup; this works because they run in the same order on every render, and putting
 * them behind a condition would break that.
 */
export function GifSettings({ channel }: { channel: SceneChannel }) {
  const { apiKey, isEnabled, contentRating } = useChannelGifPickerConfig(channel.id);
  return (
    <Section title="GIF picker">
      <Value name="GIF configuration" value={{ isEnabled, contentRating, hasApiKey: apiKey !== null }} />
      <Value name="allow list" value={useGifPickerAllowlist(channel.id)} />
      <Value name="second tier" value={useGifPickerSecondTier(isEnabled)} />
    </Section>
  );
}
