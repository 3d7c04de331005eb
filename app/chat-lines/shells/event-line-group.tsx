import type { IntlShape } from 'react-intl';
import { type AccessibilityActionEvent, View, type ViewProps } from 'react-native';
import type { ChatBadges, ChatEmoteRange } from '#app/chat';
import { defineMessages, formatUnitList, PRESS_ACTIONS } from '#app/components';
import { type BadgeRegistry, EMPTY_BADGE_REGISTRY, resolveBadgeTitles } from '../model/badges';
import type { MarkedBody } from '../model/body-edits';
import { segmentMessageBody } from '../model/segments';
import { emoteDetailsLabel } from '../parts/emote';
import { openChatLink } from '../parts/link';
import { EventLineGroupProvider } from '../surroundings/row-settings';
import { annotateBodyLinksForSpeech, buildRowAccessibilityLabel } from './row-label';

const messages = defineMessages({
  openCard: { id: 'EventLine.openCard', defaultMessage: 'Open viewer card' },
  openCardOf: { id: 'EventLine.openCardOf', defaultMessage: "Open {displayName}''s viewer card" },
  openLink: { id: 'EventLine.openLink', defaultMessage: 'Open link {url}' },
});

export interface LineAction {
  name: string;
  label: string;
  onAction(): void;
}

export interface EventLineSpeech {
  /** The line's own text, in pieces. */
  parts: readonly string[];
  /** A chat message that the line quotes. */
  message?: {
    displayName: string;
    body: string;
    badges: ChatBadges;
    emotes: readonly ChatEmoteRange[];
  };
  /** Any other text that the line shows. */
  body?: { text: string; emotes: readonly ChatEmoteRange[] };
  /** A text that `parts` already say, for what can be pressed in it. */
  said?: MarkedBody;
  badgeRegistry?: BadgeRegistry;
  /** Opens the links in these texts; defaults to the system's opener. */
  openURL?: (url: string) => void;
  /** Opens the details of an emote in these texts. */
  onPressEmote?: (emoteId: string, token: string) => void;
  viewerCards?: readonly { displayName: string; onOpen(): void }[];
  /** Opens the viewer card, for a line about only one person. */
  onOpenViewerCard?: () => void;
  actions?: readonly LineAction[];
  onActivate?: () => void;
}

export const linkAction = (intl: IntlShape, name: string, url: string, onAction: () => void): LineAction => ({
  name,
  label: intl.formatMessage(messages.openLink, { url }),
  onAction,
});

/** Joins the chunks of a formatted message into one string. */
export const plainChunks = (chunks: string | readonly string[]): string =>
  typeof chunks === 'string' ? chunks : chunks.join('');

function cardActions(intl: IntlShape, { viewerCards, onOpenViewerCard }: EventLineSpeech): LineAction[] {
  const cards = viewerCards ?? (onOpenViewerCard ? [{ displayName: '', onOpen: onOpenViewerCard }] : []);
  const [only] = cards;
  if (only && cards.length === 1) {
    return [{ name: 'openViewerCard', label: intl.formatMessage(messages.openCard), onAction: only.onOpen }];
  }
  return cards.map(({ displayName, onOpen }, at) => ({
    name: `openViewerCard${at}`,
    label: intl.formatMessage(messages.openCardOf, { displayName }),
    onAction: onOpen,
  }));
}

/** What opens the links and the emotes of a line's texts, each emote once. */
function textActions(intl: IntlShape, speech: EventLineSpeech): LineAction[] {
  const { message, body, said, openURL, onPressEmote } = speech;
  const texts: (MarkedBody | undefined)[] = [message, body && { body: body.text, emotes: body.emotes }, said];
  const links: LineAction[] = [];
  const emotes = new Map<string, LineAction>();
  for (const text of texts) {
    if (!text || !(text.body.includes('.') || (onPressEmote && text.emotes.length > 0))) continue;
    const { body, emotes: ranges, maskedRanges } = text;
    for (const segment of segmentMessageBody(body, ranges, undefined, undefined, undefined, maskedRanges)) {
      if (segment.kind === 'link') {
        const open = () => openChatLink(segment.url, openURL);
        links.push(linkAction(intl, `openLink${links.length}`, segment.text, open));
      }
      if (segment.kind === 'emote' && onPressEmote) {
        const { emoteId, text } = segment;
        emotes.set(emoteId, {
          name: `openEmote:${emoteId}`,
          label: emoteDetailsLabel(intl, text),
          onAction: () => onPressEmote(emoteId, text),
        });
      }
    }
  }
  return [...links, ...emotes.values()];
}

/**
 * Makes an event line one element for screen readers. What can be tapped inside it becomes an action of the whole; the
 * first viewer card opens on a plain tap.
 */
export function eventLineAccessibilityProps(intl: IntlShape, speech: EventLineSpeech) {
  const { parts, message, body, badgeRegistry = EMPTY_BADGE_REGISTRY, actions = [], onActivate } = speech;
  const spoken = parts.filter(Boolean);
  if (message) {
    const badgeTitles = resolveBadgeTitles(message.badges, badgeRegistry);
    spoken.push(buildRowAccessibilityLabel(intl, { ...message, badgeTitles, deleted: false, hidden: false }));
  }
  if (body) spoken.push(annotateBodyLinksForSpeech(intl, body.text));

  const cards = cardActions(intl, speech);
  const all = [...cards, ...actions, ...textActions(intl, speech)];
  const onTap = cards[0]?.onAction ?? onActivate;
  const label = { accessible: true, accessibilityLabel: formatUnitList(intl, spoken) };
  if (all.length === 0 && !onTap) return label;
  return {
    ...label,
    accessibilityActions: [
      ...(onTap ? PRESS_ACTIONS : []),
      ...all.map(({ name, label }) => ({ name, label })),
    ],
    onAccessibilityAction({ nativeEvent: { actionName } }: AccessibilityActionEvent) {
      if (actionName === 'activate') onTap?.();
      else all.find(({ name }) => name === actionName)?.onAction();
    },
    ...(onTap && { onAccessibilityTap: onTap }),
  };
}

/** Groups an event line for screen readers. Its children drop their roles; the group offers their actions. */
export const EventLineGroup = ({ children, ...view }: ViewProps) => (
  <View {...view}>
    <EventLineGroupProvider value={true}>{children}</EventLineGroupProvider>
  </View>
);
