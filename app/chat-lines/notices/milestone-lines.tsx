/*
 * Renders the chat lines for charity donations, badges, watch streaks, moderator anniversaries,
 * emote chests and shout-outs. Each renderer passes an event to EventSentenceLine with a message,
 * the values for its slots and an icon. Lines that must first compute something, such as a
 * currency amount or a duration, have their own component; the rest are built inline in the
 * renderer table. The exported table is spread into the pressable, tracked event lines, and its
 * keys are the event kinds it handles.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  defineMessages,
  formatUnitDuration,
  IconFlame,
  IconHeart,
  IconMegaphone,
  IconShareAlternate,
  IconSword,
  IconTrophy,
  IconZibs,
  radii,
} from '#app/components';
import { legendaryTierFromWireRarity, rarityBorderColor } from '#app/emotes';
import type { LineOf, LineRenderers, LineSurface } from '../line-renderers';
import { MAX_SHOWN_CHEST_SHARE_EMOTES, sortChestShareEmotes } from '../model/chest-share';
import { EmotePart } from '../parts/emote';
import { chatterOf, EventSentenceLine } from './event-sentence';

/**
 * Slot names here must match the keys that the lines below pass as values. In a plural, "=0"
 * matches the exact number zero, so a zero count can end the sentence early instead of reading
 * "earned 0 points".
 */
const messages = defineMessages({
  donated: {
    id: 'MilestoneLine.donated',
    defaultMessage: '<chatter>{name}</chatter> donated <strong>{amount}</strong> to {charityName}!',
  },
  zibsBadge: {
    id: 'MilestoneLine.zibsBadge',
    defaultMessage: '<chatter>{name}</chatter> just earned the {threshold, number} Zibs badge!',
  },
  watchStreak: {
    id: 'MilestoneLine.watchStreak',
    defaultMessage:
      '<chatter>{name}</chatter> has watched {streams, plural, one {# stream} other {# streams in a row}}{points, plural, =0 {!} other { and earned # points!}}',
  },
  sharingBadge: {
    id: 'MilestoneLine.sharingBadge',
    defaultMessage: '<chatter>{name}</chatter> reached level {level, number} for sharing the stream!',
  },
  modiversary: {
    id: 'MilestoneLine.modiversary',
    defaultMessage: '<chatter>{name}</chatter> has been a moderator here for {duration}!',
  },
  chest: {
    id: 'MilestoneLine.chest',
    defaultMessage:
      '<chatter>{name}</chatter> opened an emote chest{count, plural, =0 {!} one { and found an emote!} other { and found # emotes!}}',
  },
  shoutout: { id: 'MilestoneLine.shoutout', defaultMessage: 'Shout-out to <strong>{channel}</strong>!' },
});

const styles = StyleSheet.create({
  emotes: { flexDirection: 'row', flexWrap: 'wrap', gap: 6, marginTop: 6 },
  chestEmote: { padding: 3, borderWidth: 1, borderRadius: radii.large },
});

interface Props<Kind extends keyof LineRenderers> {
  event: LineOf<Kind>;
  surface: LineSurface;
}

/**
 * A component rather than an inline renderer because it needs useIntl, and hooks may run only
 * while a component renders.
 */
function CharityDonationLine({ event, surface }: Props<'charitydonation'>) {
  const intl = useIntl();
  const { displayName: name, charityName, donationAmount, donationCurrency } = event;
  return (
    <EventSentenceLine
      event={event}
      surface={surface}
      text={messages.donated}
      values={{ name, charityName, amount: formatDonation(intl, donationAmount, donationCurrency) }}
      people={chatterOf(event)}
      icon={<IconHeart size={16} fillColor="textAlt2" />}
    />
  );
}

/** Formats a donation given in minor units. An unknown currency code is shown as is. */
function formatDonation(intl: ReturnType<typeof useIntl>, amount: number, currency: string): string {
  // Intl.NumberFormat throws a RangeError for a malformed currency code, which would otherwise
  // break the rendering of the line. A well-formed code that it doesn't know does not throw, so
  // that takes the normal path.
  try {
    // The currency itself tells how many minor units make one major unit. USD has 2 digits, so
    // 1250 becomes 12.50; JPY has 0, so 500 stays 500. A fixed division by 100 would show yen a
    // hundred times too small.
    const { maximumFractionDigits: digits = 2 } = new Intl.NumberFormat('en', {
      style: 'currency',
      currency,
    }).resolvedOptions();
    // Drops the decimals of whole amounts: 500 US cents read $5, while 550 still read $5.50. The
    // cast to object keeps the option name out of type checking, so a typo here would not be
    // reported.
    const trailingZeroDisplay = { trailingZeroDisplay: 'stripIfInteger' } as object;
    return intl.formatNumber(amount / 10 ** digits, { style: 'currency', currency, ...trailingZeroDisplay });
  } catch {
    // Without a usable currency the amount is taken as hundredths, so 1250 with the code "points"
    // reads "12.5 points". The trim removes the space left over when the code is blank.
    return `${intl.formatNumber(amount / 100)} ${currency}`.trim();
  }
}

function ModiversaryLine({ event, surface }: Props<'modiversary'>) {
  const { locale } = useIntl();
  const { displayName: name, months } = event;
  // Whole years are told as years: 24 months give 2 years, but 18 stay 18 months. The check for
  // more than zero matters because 0 % 12 is also 0, and would otherwise be told as 0 years.
  const duration = formatUnitDuration(
    locale,
    months > 0 && months % 12 === 0 ? { years: months / 12 } : { months },
  );
  return (
    <EventSentenceLine
      event={event}
      surface={surface}
      text={messages.modiversary}
      values={{ name, duration }}
      people={chatterOf(event)}
      quote={event}
      icon={<IconSword size={16} fillColor="textAlt2" />}
    />
  );
}

function ChestShareLine({ event, surface }: Props<'emotelevelingchestshare'>) {
  const { displayName: name, emotes } = event;
  // Keeps the tail of the sorted list, so the sort order decides which emotes are dropped when
  // there are too many. The sentence still counts the full list, so it may name more emotes than
  // are drawn. With no emotes, the row and its top margin are left out.
  const shown = sortChestShareEmotes(emotes).slice(-MAX_SHOWN_CHEST_SHARE_EMOTES);
  return (
    <EventSentenceLine
      event={event}
      surface={surface}
      text={messages.chest}
      values={{ name, count: emotes.length }}
      people={chatterOf(event)}
      icon={<IconTrophy size={16} fillColor="textAlt2" />}
    >
      {shown.length > 0 && (
        <View style={styles.emotes}>
          {shown.map(({ id, token, rarity }) => (
            <View
              key={id}
              style={[
                styles.chestEmote,
                { borderColor: rarityBorderColor(legendaryTierFromWireRarity(rarity)) },
              ]}
            >
              <EmotePart emoteId={id} token={token} size={32} />
            </View>
          ))}
        </View>
      )}
    </EventSentenceLine>
  );
}

/** Renderers of milestone and recommendation lines. */
export const milestoneLines = {
  // Keys are event kinds, and "satisfies" checks them against LineRenderers while keeping the
  // exact type of this table.
  charitydonation: (event, surface) => <CharityDonationLine event={event} surface={surface} />,
  modiversary: (event, surface) => <ModiversaryLine event={event} surface={surface} />,
  emotelevelingchestshare: (event, surface) => <ChestShareLine event={event} surface={surface} />,
  zibsbadgetier: (event, surface) => (
    <EventSentenceLine
      event={event}
      surface={surface}
      text={messages.zibsBadge}
      values={{ name: event.displayName, threshold: event.threshold }}
      people={chatterOf(event)}
      quote={event}
      icon={<IconZibs size={16} fillColor="textAlt2" />}
    />
  ),
  // Five streams with a reward of 0 read "has watched 5 streams in a row!"; with 450 the sentence
  // goes on with "and earned 450 points!".
  viewermilestone: (event, surface) => (
    <EventSentenceLine
      event={event}
      surface={surface}
      text={messages.watchStreak}
      values={{ name: event.displayName, streams: event.watchStreak, points: event.copoReward }}
      people={chatterOf(event)}
      quote={event}
      icon={<IconFlame size={16} fillColor="textAlt2" />}
    />
  ),
  socialsharingbadge: (event, surface) => (
    <EventSentenceLine
      event={event}
      surface={surface}
      text={messages.sharingBadge}
      values={{ name: event.displayName, level: event.currentBadgeLevel }}
      people={chatterOf(event)}
      quote={event}
      icon={<IconShareAlternate size={16} fillColor="textAlt2" />}
    />
  ),
  // Names a channel rather than a chatter, so no people are passed. The login stands in when the
  // display name is missing or empty, which is why this uses || and not ??.
  shoutout: (event, surface) => (
    <EventSentenceLine
      event={event}
      surface={surface}
      text={messages.shoutout}
      values={{ channel: event.targetChannelDisplayName || event.targetChannelLogin }}
      accentColor={event.targetChannelPrimaryColorHex}
      icon={<IconMegaphone size={16} fillColor="textAlt2" />}
    />
  ),
} satisfies LineRenderers;
