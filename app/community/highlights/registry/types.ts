import type { ComponentType, ReactNode } from 'react';
import type { IntlShape, MessageDescriptor } from 'react-intl';
import type { ViewerId } from '#app/platform';
import type { EventsBarStore } from '../../events-bar';
import type { CommunityHighlightEventType, HighlightItem } from '../store';

/** What a host passes to the renderer of its front highlight. The callbacks are stable for one highlight. */
export interface HighlightRendererProps<Payload = unknown> {
  highlight: HighlightItem<Payload>;
  expanded: boolean;
  expandable: boolean;
  dismissable: boolean;
  onToggleExpanded(): void;
  /** Ends the highlight and records that the viewer dismissed it. */
  onDismiss(): void;
  /** Ends the highlight without recording a dismissal. */
  onRemove(): void;
  /** Sets the highlight's lifetime, in epoch milliseconds. */
  onSetDuration(startedAt: number, expiresAt: number): void;
  onIntroPlayed(key: string): void;
}

export interface HighlightCountdown {
  /** The countdown's whole length, in seconds. */
  duration: number;
  /** The seconds that are left. */
  durationRemaining: number;
  endTimeMs: number;
}

export type HighlightFlag<Payload = unknown> = boolean | ((highlight: HighlightItem<Payload>) => boolean);

interface HighlightRenderer<Payload> {
  (props: HighlightRendererProps<Payload>): ReactNode;
  /** Loads the card's code ahead, if it loads lazily. */
  preload?(): Promise<void>;
}

export interface HighlightRegistration<Payload = unknown> {
  type: CommunityHighlightEventType;
  label: MessageDescriptor;
  renderer: HighlightRenderer<Payload>;
  /** Whether the viewer can expand the card. Default: true. */
  expandable?: HighlightFlag<Payload>;
  /** The renderer shows its own toggle and dismiss button. Otherwise the host lays them over the top corner. */
  ownsChrome?: HighlightFlag<Payload>;
  /** The host adds no padding. */
  fullBleed?: HighlightFlag<Payload>;
  /** The host doesn't clip the card, so art may overhang it. */
  roundsOwnContent?: HighlightFlag<Payload>;
  /** Whether a dismissal is remembered. Default: true. If not, a dismissed highlight may be pushed again. */
  recordsDismissal?: HighlightFlag<Payload>;
  /** The countdown under the highlight's one-line header. */
  compactCountdown?: (highlight: HighlightItem<Payload>) => HighlightCountdown | null;
  /** The title in the one-line header, in place of the kind's. */
  compactTitle?: (highlight: HighlightItem<Payload>, intl: IntlShape) => string | undefined;
  /** What the one-line header says beside the title, such as a poll's question, and then its result. */
  compactText?: (highlight: HighlightItem<Payload>, intl: IntlShape) => string;
  /** The buttons that the one-line header keeps. */
  compactButtons?(props: { highlight: HighlightItem<Payload> }): ReactNode;
}

/** A registration of any payload, for lists of kinds. */
export type AnyHighlightRegistration = HighlightRegistration<never>;

/** What the session gives every service. A new channel or a log-out remounts the services. */
export interface HighlightServiceProps {
  channelId: string;
  channelLogin: string;
  currentUserID: ViewerId;
  isLive: boolean;
  isPortrait: boolean;
  /** The events bar, which shows the same events as the stack. Null where the theatre has none. */
  bar: EventsBarStore | null;
}

/**
 * A kind of highlight: its card, and the headless service that follows its events. The service also pushes them to the
 * events bar, if they have a place there.
 */
export interface HighlightKind {
  registration: AnyHighlightRegistration;
  /** Absent if another kind's service pushes this one too. */
  Service?: ComponentType<HighlightServiceProps>;
  /** Whether the service starts together with chat. The others follow chat. */
  startsWithChat?: true;
}
