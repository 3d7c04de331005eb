/*
 * Shows an icon button that opens a menu of the sort methods. Only whether the menu is open is
 * kept here. The chosen method belongs to the parent, so the selected mark moves once `onSelect`
 * has led to a new `sortMethod`.
 */
import { useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { type HostInstance, View } from 'react-native';
import {
  DropDownMenu,
  defineMessages,
  IconButton,
  IconFilter,
  IconRecommended,
  IconSortDescending,
} from '#app/components';
import type { FollowingSortMethod } from './sort';

const messages = defineMessages({
  menu: { id: 'q6QSjI', defaultMessage: 'Sort live channels' },
  recommended: { id: 'gyEL03', defaultMessage: 'Recommended For You' },
  viewerCount: { id: 'Ew9AQP', defaultMessage: 'Viewers (High to Low)' },
});

/**
 * In the order of the menu. `as const` keeps each method a literal type, which lets it index
 * `messages`, so a new method needs a message under the same key.
 */
const OPTIONS = [
  { method: 'recommended', icon: IconRecommended },
  { method: 'viewerCount', icon: IconSortDescending },
] as const;

interface SortMenuProps {
  sortMethod: FollowingSortMethod;
  onSelect(method: FollowingSortMethod): void;
  onExpand(): void;
  testID?: string;
}

export function FollowingLiveSortMenu({
  sortMethod,
  onSelect,
  onExpand,
  testID = 'following-live-sort',
}: SortMenuProps) {
  const { formatMessage } = useIntl();
  const anchorRef = useRef<HostInstance>(null);
  const [expanded, setExpanded] = useState(false);
  const label = formatMessage(messages.menu);
  // `collapsable={false}` keeps Android from flattening this view away, which would leave the menu
  // no native view to anchor to.
  return (
    <View ref={anchorRef} collapsable={false} testID={testID}>
      <IconButton
        icon={<IconFilter size={24} fillColor="textBase" />}
        accessibilityLabel={label}
        accessibilityState={{ expanded }}
        onPress={() => {
          setExpanded(true);
          // Runs on opening only; closing the menu isn't reported.
          onExpand();
        }}
        testID={`${testID}-button`}
      />
      <DropDownMenu
        show={expanded}
        anchorRef={anchorRef}
        size="md"
        accessibilityLabel={label}
        onRequestClose={() => setExpanded(false)}
        items={OPTIONS.map(({ method, icon }) => ({
          id: method,
          figure: { icon },
          selected: method === sortMethod,
          children: formatMessage(messages[method]),
          // Choosing the method already selected calls `onSelect` too. The menu has to be closed
          // here, as `onRequestClose` covers only the closing that the menu itself asks for.
          onPress() {
            onSelect(method);
            setExpanded(false);
          },
          testID: `${testID}-option-${method}`,
        }))}
        testID={`${testID}-menu`}
      />
    </View>
  );
}
