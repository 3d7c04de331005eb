import type { ComponentType, ReactNode } from 'react';
import type { IntlShape } from 'react-intl';
import type { IconComponent } from '#app/components';
import type { EventsBarEvent, EventsBarEventType } from '../../events-bar';

export interface EventSheetSession {
  channelId: string;
  channelLogin: string;
}

export interface EventSheetProps<Type extends EventsBarEventType = EventsBarEventType> {
  event: EventsBarEvent<Type>;
  session: EventSheetSession;
  privilege: 'broadcaster' | 'moderator' | 'viewer';
  onClose(): void;
  /** Closes the sheet, and runs `action` once it has gone. For whatever presents another sheet or screen. */
  closeThen(action: () => void): void;
  /** Opens a link, after a confirmation if it leads outside. */
  openLink(url: string): void;
}

export interface SheetOptionRow {
  label: string;
  icon: IconComponent;
  onPress(): void;
  testID: string;
}

export interface SheetOptionsProps<Type extends EventsBarEventType = EventsBarEventType>
  extends EventSheetProps<Type> {
  /** Renders the sheet. Call it once, with the kind's own header rows. */
  children(rows: readonly SheetOptionRow[]): ReactNode;
}

/** One kind's part of the event sheet. Without `title` the sheet shows the kind's label. */
export interface EventSheetFragment<Type extends EventsBarEventType = EventsBarEventType> {
  content?: ComponentType<EventSheetProps<Type>>;
  options?: ComponentType<SheetOptionsProps<Type>>;
  title?(event: EventsBarEvent<Type>, intl: IntlShape): string | undefined;
}
