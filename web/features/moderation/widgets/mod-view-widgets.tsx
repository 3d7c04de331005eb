/*
 * Lays out the moderation page: a heading, an optional edit menu and the widgets that are switched
 * on. `ModeratedChannelGate` supplies the channel, which `Workspace` hands on to each widget's
 * body. The layout hook owns order and visibility, so a drag or a checkbox in the menu changes the
 * stored layout, and the sections below follow from it.
 */
import { useState } from 'react';
import { Button } from '#web/core-ui/buttons';
import { LayoutBox } from '#web/core-ui/layout';
import { formatMessage } from '#web/platform';
import { PageIntro } from '../../page-parts';
import { type ModeratedChannel, ModeratedChannelGate, Section } from '../page-states';
import { SortableWidgetColumn, SortableWidgetRow } from '../widget-menu';
import { widgetCatalogue } from './catalogue';
import { EmptyNote } from './folding-list';
import { useWidgetLayout } from './use-widget-layout';

const OWNER = { _: 'ModViewWidgets' };

function Workspace(channel: ModeratedChannel) {
  const { order, setOrder, isShown, setShown } = useWidgetLayout();
  // Kept apart from the stored layout, so the menu starts closed at each visit.
  const [isEditing, setIsEditing] = useState(false);
  const widgets = widgetCatalogue();
  // Filtering keeps the viewer's order. The edit menu maps over `order` instead, since a hidden
  // widget must stay listed there to be switched on again.
  const shown = order.filter(isShown);

  return (
    <LayoutBox display="flex" flexDirection="column" gap={2}>
      <LayoutBox display="flex" flexWrap="wrap" alignItems="center" justifyContent="space-between" gap={1}>
        <PageIntro title={formatMessage('Rur Idud', OWNER)}>
          {formatMessage('Moderating {channelLogin}', { channelLogin: channel.channelName }, OWNER)}
        </PageIntro>
        <Button variant="secondary" aria-expanded={isEditing} onClick={() => setIsEditing(!isEditing)}>
          {isEditing ? formatMessage('Done', OWNER) : formatMessage('Edit widgets', OWNER)}
        </Button>
      </LayoutBox>
      {isEditing && (
        <Section title={formatMessage('Edit widgets', OWNER)}>
          <SortableWidgetColumn order={order} labelOf={(id) => widgets[id].label} onReorder={setOrder}>
            {order.map((id) => {
              // Takes `Body` out so that the spread below passes just the label, description and
              // icon to the row.
              const { Body, ...row } = widgets[id];
              return (
                <SortableWidgetRow
                  key={id}
                  id={id}
                  {...row}
                  checked={isShown(id)}
                  onChange={(event) => setShown(id, event.target.checked)}
                />
              );
            })}
          </SortableWidgetColumn>
        </Section>
      )}
      {shown.map((id) => {
        // `Body` needs its capital: JSX reads a lower-case tag as an HTML element.
        const { label, Body } = widgets[id];
        return (
          <Section key={id} title={label}>
            <Body {...channel} />
          </Section>
        );
      })}
      {shown.length === 0 && <EmptyNote>{formatMessage('All widgets are switched off.', OWNER)}</EmptyNote>}
    </LayoutBox>
  );
}

/** The moderators' workspace for the channel that the address names. */
export function ModViewWidgets() {
  return <ModeratedChannelGate>{(channel) => <Workspace {...channel} />}</ModeratedChannelGate>;
}
