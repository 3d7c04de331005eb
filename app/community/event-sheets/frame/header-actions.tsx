import { useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { type HostInstance, View } from 'react-native';
import { DropDownMenu, defineMessages, IconButton, IconMore, IconVisibilityHidden } from '#app/components';
import type { EventSheetFragment, EventSheetProps, SheetOptionRow } from '../contract';

const messages = defineMessages({
  // A command that the viewer gives: others go on seeing it.
  hide: { id: 'EventSheet.hide', defaultMessage: 'Hide for Yourself' },
  options: { id: 'EventSheet.options', defaultMessage: 'More options' },
});

function OverflowMenu({ rows }: { rows: readonly SheetOptionRow[] }) {
  const label = useIntl().formatMessage(messages.options);
  const anchorRef = useRef<HostInstance>(null);
  const [isOpen, setOpen] = useState(false);
  function choose({ onPress }: SheetOptionRow): void {
    setOpen(false);
    onPress();
  }
  return (
    <View ref={anchorRef} collapsable={false}>
      <IconButton
        size="small"
        icon={<IconMore size={20} fillColor="textAlt" />}
        accessibilityLabel={label}
        accessibilityState={{ expanded: isOpen }}
        onPress={() => setOpen(true)}
        testID="events-bar-sheet-options-menu"
      />
      <DropDownMenu
        show={isOpen}
        size="md"
        anchorRef={anchorRef}
        accessibilityLabel={label}
        onRequestClose={() => setOpen(false)}
        items={rows.map((row) => ({
          id: row.label,
          children: row.label,
          figure: { icon: row.icon },
          onPress: () => choose(row),
          testID: row.testID,
        }))}
      />
    </View>
  );
}

interface HeaderActionsProps extends Pick<EventSheetFragment, 'options'> {
  sheet: EventSheetProps;
  onHide(): void;
}

/** "Hide for Yourself": a button of its own, or the first item of a menu if the kind has options. */
export function EventSheetHeaderActions({ sheet, options: Options, onHide }: HeaderActionsProps) {
  const label = useIntl().formatMessage(messages.hide);
  const hide = { label, icon: IconVisibilityHidden, onPress: onHide, testID: 'events-bar-sheet-hide' };
  const render = (rows: readonly SheetOptionRow[]) =>
    rows.length > 0 ? (
      <OverflowMenu rows={[hide, ...rows]} />
    ) : (
      <IconButton
        size="small"
        icon={<IconVisibilityHidden size={20} fillColor="textAlt" />}
        accessibilityLabel={label}
        onPress={onHide}
        testID={hide.testID}
      />
    );
  return Options ? <Options {...sheet}>{render}</Options> : render([]);
}
