import { useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { type HostInstance, StyleSheet, View } from 'react-native';
import {
  CheckBox,
  DropDownMenu,
  DropDownMenuHeading,
  DropDownMenuItem,
  DropDownMenuSeparator,
  IconButton,
  IconFilter,
  spacing,
} from '#app/components';
import {
  ALL_CURATION_CURATOR_ROLES,
  CANDIDATE_SORTS,
  type CandidateSort,
  type CuratorRole,
  type RoleCounts,
} from '../data';
import { messages } from './messages';

interface FilterMenuProps {
  sort: CandidateSort;
  roles: readonly CuratorRole[];
  roleCounts: RoleCounts;
  disabledRoles: readonly CuratorRole[];
  disabled: boolean;
  onChangeSort(sort: CandidateSort): void;
  onToggleRole(role: CuratorRole): void;
}

export function RecapsCurationFilterMenu(props: FilterMenuProps) {
  const { sort, roles, roleCounts, disabledRoles, disabled, onChangeSort, onToggleRole } = props;
  const { formatMessage } = useIntl();
  const anchorRef = useRef<HostInstance>(null);
  const [isOpen, setOpen] = useState(false);
  const isFiltering = roles.length < ALL_CURATION_CURATOR_ROLES.length;
  const label = formatMessage(messages.filter);
  return (
    <View ref={anchorRef} collapsable={false}>
      <IconButton
        size="small"
        icon={<IconFilter size={20} fillColor={isFiltering ? 'fillBrand' : 'textBase'} />}
        accessibilityLabel={label}
        accessibilityState={{ expanded: isOpen }}
        disabled={disabled}
        onPress={() => setOpen(true)}
        testID="recaps-curation-filter"
      />
      <DropDownMenu
        isMenu={false}
        show={isOpen}
        anchorRef={anchorRef}
        onRequestClose={() => setOpen(false)}
        accessibilityLabel={label}
        testID="recaps-curation-filter-menu"
      >
        <DropDownMenuHeading>{formatMessage(messages.sortBy)}</DropDownMenuHeading>
        <View accessibilityRole="radiogroup" accessibilityLabel={formatMessage(messages.sortBy)}>
          {CANDIDATE_SORTS.map((option) => (
            <DropDownMenuItem
              key={option}
              selected={option === sort}
              onPress={() => {
                setOpen(false);
                if (option !== sort) onChangeSort(option);
              }}
              testID={`recaps-curation-sort-${option}`}
            >
              {formatMessage(messages[option])}
            </DropDownMenuItem>
          ))}
        </View>
        <DropDownMenuSeparator />
        <DropDownMenuHeading>{formatMessage(messages.clippedBy)}</DropDownMenuHeading>
        {ALL_CURATION_CURATOR_ROLES.map((role) => (
          <View key={role} style={styles.role}>
            <CheckBox
              label={formatMessage(messages[role], { count: roleCounts[role] })}
              checked={roles.includes(role)}
              disabled={disabledRoles.includes(role)}
              onChange={() => onToggleRole(role)}
              testID={`recaps-curation-role-${role}`}
            />
          </View>
        ))}
      </DropDownMenu>
    </View>
  );
}

const styles = StyleSheet.create({
  role: { minHeight: 44, justifyContent: 'center', paddingHorizontal: spacing.s0100 },
});
