/*
 * Ties each widget id to the translated texts, the icon and the component that present it. The
 * workspace calls the function while it renders, spreads the label, description and icon into the
 * rows of its edit menu, and mounts `Body` under the label as a section title. Order and
 * visibility come from the layout hook, so the order of the keys here has no effect on the page.
 */
import type { ComponentType } from 'react';
import {
  SourceIconLayout,
  SourceIconStreaming,
  SourceIconSword,
  SourceIconTimeout,
  SourceIconVodeder,
} from '#web/core-ui/icons';
import { formatMessage } from '#web/platform';
import type { ModeratedChannel } from '../page-states';
import { ActionsWidget } from './actions-widget';
import { BroadcastWidget } from './broadcast-widget';
import { ModeratorsWidget } from './moderators-widget';
import { QueueWidget } from './queue-widget';
import { ToolsWidget } from './tools-widget';
import type { WidgetID } from './use-widget-layout';

const OWNER = { _: 'ModViewWidgets' };

interface Widget {
  label: string;
  description: string;
  icon: ComponentType;
  /**
   * Receives the whole channel as props; a widget picks the fields that it needs.
   */
  Body: ComponentType<ModeratedChannel>;
}

/**
 * A function, so that `formatMessage` runs at each call and not once when the module loads. The
 * `Record` type makes a `WidgetID` without an entry fail to compile.
 */
export const widgetCatalogue = (): Record<WidgetID, Widget> => ({
  tools: {
    label: formatMessage('Tools', OWNER),
    description: formatMessage('Reward requests and shield mode', OWNER),
    icon: SourceIconLayout,
    Body: ToolsWidget,
  },
  moderators: {
    label: formatMessage('Moderators', OWNER),
    description: formatMessage('Who is on duty now', OWNER),
    icon: SourceIconSword,
    Body: ModeratorsWidget,
  },
  actions: {
    label: formatMessage('Mod actions', OWNER),
    description: formatMessage('Bans, timeouts and deletions', OWNER),
    icon: SourceIconTimeout,
    Body: ActionsWidget,
  },
  queue: {
    label: formatMessage('VodeDer queue', OWNER),
    description: formatMessage('Messages that are held back', OWNER),
    icon: SourceIconVodeder,
    Body: QueueWidget,
  },
  broadcast: {
    label: formatMessage('Broadcast', OWNER),
    description: formatMessage('Language and co-streamers', OWNER),
    icon: SourceIconStreaming,
    Body: BroadcastWidget,
  },
});
