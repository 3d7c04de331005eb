/*
 * Builds the card's actions for moderators and chooses between them and the regular actions.
 * ViewerCardActionsView is the way in. ModeratorActionsView works out from its props which
 * sections appear, and stacks them from the quick row downwards. The components keep no state of
 * their own: the text of a custom timeout lives with the parent, and presses leave through
 * optional handlers. Where a handler is missing, its control is disabled or left out, depending on
 * the section.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  Button,
  DoubleTapShield,
  defineMessages,
  formatDuration,
  IconBan,
  IconLock,
  IconStar,
  IconSword,
  IconTimer,
  IconVisibilityShown,
  spacing,
  TextField,
} from '#app/components';
import { parseMagicDuration, toLatinDigits } from '#app/platform';
import type { MonitoringChange } from '../actions';
import type { LowTrustTreatment } from '../operations';
import { ActionGroup, FullRowAction, RowActionCell, ViewerCardSectionWithLabel } from './action-blocks';
import {
  FollowCell,
  GiftCell,
  MentionGroup,
  type RegularActionsProps,
  RegularActionsView,
  SafetyGroup,
  sectionStyles,
  WhisperCell,
} from './regular-actions';

/** The duration of the plain "Timeout" action. */
export const DEFAULT_TIMEOUT_SECONDS = 600;

const messages = defineMessages({
  // A command: keeps somebody out of chat for a while.
  timeout: { id: 'ViewerCard.timeout', defaultMessage: 'Timeout' },
  // A command: ends a timeout.
  untimeout: { id: 'ViewerCard.untimeout', defaultMessage: 'Untimeout' },
  ban: { id: 'ViewerCard.ban', defaultMessage: 'Ban' },
  unban: { id: 'ViewerCard.unban', defaultMessage: 'Unban' },
  timeoutOptions: { id: 'ViewerCard.timeoutOptions', defaultMessage: 'TIMEOUT' },
  tenSeconds: { id: 'ViewerCard.tenSeconds', defaultMessage: '10 sec' },
  oneMinute: { id: 'ViewerCard.oneMinute', defaultMessage: '1 min' },
  fiveMinutes: { id: 'ViewerCard.fiveMinutes', defaultMessage: '5 min' },
  other: { id: 'ViewerCard.otherDuration', defaultMessage: 'Other...' },
  untimeoutName: { id: 'ViewerCard.untimeoutName', defaultMessage: 'Untimeout {displayName}' },
  duration: { id: 'ViewerCard.duration', defaultMessage: '30m, 2h or 1d' },
  durationLabel: { id: 'ViewerCard.durationLabel', defaultMessage: 'How long' },
  timeoutFor: { id: 'ViewerCard.timeoutFor', defaultMessage: 'Timeout for {duration}' },
  roles: { id: 'ViewerCard.roles', defaultMessage: 'Roles' },
  addMod: { id: 'ViewerCard.addMod', defaultMessage: 'Add as moderator' },
  removeMod: { id: 'ViewerCard.removeMod', defaultMessage: 'Remove as moderator' },
  addVIP: { id: 'ViewerCard.addVIP', defaultMessage: 'Add as VIP' },
  removeVIP: { id: 'ViewerCard.removeVIP', defaultMessage: 'Remove as VIP' },
  // Moderators watch this user.
  watch: { id: 'ViewerCard.watch', defaultMessage: 'Monitoring' },
  monitor: { id: 'ViewerCard.monitor', defaultMessage: 'Monitor messages' },
  unmonitor: { id: 'ViewerCard.unmonitor', defaultMessage: 'Stop monitoring' },
  restrict: { id: 'ViewerCard.restrict', defaultMessage: 'Restrict messages' },
  unrestrict: { id: 'ViewerCard.unrestrict', defaultMessage: 'Stop restricting' },
});

export interface ModActionsQuickRowProps {
  isBanned?: boolean;
  isTimedOut?: boolean;
  /** Whether the viewer can moderate the user. False for the broadcaster and other moderators. */
  canModerateTarget?: boolean;
  /**
   * Takes seconds, whether the call comes from the quick button, a preset or the custom field.
   */
  onTimeout?: (seconds: number) => void;
  onUntimeout?: () => void;
  onBan?: () => void;
  onUnban?: () => void;
  onWhisper?: () => void;
  testID: string;
}

/**
 * Timeout and ban each have one place in the row, which turns into its opposite when isTimedOut or
 * isBanned is set. Imposing either needs canModerateTarget as well as the handler; lifting it
 * needs only the handler. A banned user can't be timed out, so that button is then disabled.
 * Buttons stay in place when disabled, so the row keeps its shape.
 */
export function ModActionsQuickRow(props: ModActionsQuickRowProps) {
  const { isBanned = false, isTimedOut = false, canModerateTarget = false, testID } = props;
  const { onTimeout, onUntimeout, onBan, onUnban, onWhisper } = props;
  const { formatMessage } = useIntl();
  return (
    <ActionGroup direction="row" testID={`${testID}-mod-actions`}>
      {isTimedOut ? (
        <RowActionCell
          icon={IconTimer}
          kind="alert"
          label={formatMessage(messages.untimeout)}
          disabled={!onUntimeout}
          onPress={onUntimeout}
          testID={`${testID}-untimeout-quick`}
        />
      ) : (
        <RowActionCell
          icon={IconTimer}
          kind="alert"
          label={formatMessage(messages.timeout)}
          disabled={isBanned || !canModerateTarget || !onTimeout}
          onPress={() => onTimeout?.(DEFAULT_TIMEOUT_SECONDS)}
          testID={`${testID}-timeout-quick`}
        />
      )}
      {isBanned ? (
        <RowActionCell
          icon={IconBan}
          label={formatMessage(messages.unban)}
          disabled={!onUnban}
          onPress={onUnban}
          testID={`${testID}-unban`}
        />
      ) : (
        <RowActionCell
          icon={IconBan}
          label={formatMessage(messages.ban)}
          disabled={!canModerateTarget || !onBan}
          onPress={onBan}
          testID={`${testID}-ban`}
        />
      )}
      <WhisperCell onWhisper={onWhisper} testID={testID} />
    </ActionGroup>
  );
}

/**
 * Each label with its length in seconds. The length is also the React key and the end of testID,
 * as in "-timeout-300", so no two presets may share one.
 */
const PRESETS = [
  [messages.tenSeconds, 10],
  [messages.oneMinute, 60],
  [messages.fiveMinutes, 300],
] as const;

/**
 * A child of a column is stretched to the full width by default; this keeps the button as wide as
 * its content.
 */
const startStyle = { alignSelf: 'flex-start' } as const;

export interface TimeoutOptionsProps {
  displayName: string;
  isTimedOut?: boolean;
  /**
   * Counts as true when omitted, unlike canModerateTarget in the quick row, so a caller has to
   * pass false to disable the rows.
   */
  canTimeout?: boolean;
  onTimeout?: (seconds: number) => void;
  /**
   * ModeratorActionsView passes a toggle here, so a second press on "Other..." closes the field
   * again.
   */
  onOpenCustom?: () => void;
  onUntimeout?: () => void;
  testID: string;
}

/**
 * A running timeout replaces the whole section with one button that ends it. Otherwise the presets
 * and "Other..." are shown, and they stay visible but disabled while canTimeout is false.
 */
export function TimeoutOptions(props: TimeoutOptionsProps) {
  const { displayName, isTimedOut = false, canTimeout = true, onTimeout, onOpenCustom, testID } = props;
  const { formatMessage } = useIntl();
  if (isTimedOut) {
    return (
      <View style={startStyle}>
        <Button size="small" variant="secondary" onPress={props.onUntimeout} testID={`${testID}-untimeout`}>
          {formatMessage(messages.untimeoutName, { displayName })}
        </Button>
      </View>
    );
  }
  return (
    <ViewerCardSectionWithLabel
      label={formatMessage(messages.timeoutOptions)}
      insetHorizontal={false}
      testID={`${testID}-timeout-options`}
    >
      <ActionGroup direction="column">
        {PRESETS.map(([label, seconds]) => (
          <FullRowAction
            key={seconds}
            label={formatMessage(label)}
            disabled={!canTimeout}
            onPress={() => onTimeout?.(seconds)}
            testID={`${testID}-timeout-${seconds}`}
          />
        ))}
        <FullRowAction
          label={formatMessage(messages.other)}
          disabled={!canTimeout || !onOpenCustom}
          onPress={onOpenCustom}
          testID={`${testID}-timeout-custom-toggle`}
        />
      </ActionGroup>
    </ViewerCardSectionWithLabel>
  );
}

const styles = StyleSheet.create({ custom: { gap: spacing.s0100 } });

/** Parses a duration. A bare number means seconds, as in the chat command. */
const readSeconds = (text: string): number | null =>
  /^\d{1,7}$/.test(text) ? Number(text) : parseMagicDuration(text);

interface CustomTimeoutProps {
  text: string;
  onChangeText(text: string): void;
  onTimeout?: (seconds: number) => void;
  testID: string;
}

/**
 * Submitting neither clears nor closes the field; that is left to the owner of the text. The
 * button's label shows how the text was understood before anything is sent.
 */
function CustomTimeout({ text, onChangeText, onTimeout, testID }: CustomTimeoutProps) {
  const intl = useIntl();
  // Digits are made Latin first, because \d matches only 0 to 9 and would miss other scripts'
  // digits. After that "90" is a bare number and gives 90, while "2h" goes to parseMagicDuration.
  const seconds = readSeconds(toLatinDigits(text.trim()));
  // Both null and 0 are falsy, so neither unreadable text nor "0" is sent. The button is disabled
  // then, but the keyboard's submit key calls this too and isn't stopped by that.
  const submit = () => void (seconds && onTimeout?.(seconds));
  return (
    <View style={styles.custom}>
      <TextField
        autoFocus
        autoCapitalize="none"
        autoCorrect={false}
        value={text}
        onChangeText={onChangeText}
        onSubmitEditing={submit}
        placeholder={intl.formatMessage(messages.duration)}
        accessibilityLabel={intl.formatMessage(messages.durationLabel)}
        testID={`${testID}-timeout-custom`}
      />
      <Button
        fullWidth
        variant="alert"
        disabled={!seconds}
        onPress={submit}
        testID={`${testID}-timeout-custom-submit`}
      >
        {seconds
          ? intl.formatMessage(messages.timeoutFor, { duration: formatDuration(intl, seconds) })
          : intl.formatMessage(messages.timeout)}
      </Button>
    </View>
  );
}

/**
 * The flags choose between the "Add" and "Remove" labels. The handlers get no argument, so they
 * have to know the current role themselves.
 */
export interface RoleActionsProps {
  isMod: boolean;
  isVIP: boolean;
  /** Adds or removes the moderator role; omitted when the viewer may not change it. */
  onToggleMod?: () => void;
  onToggleVIP?: () => void;
}

function RoleActions({
  isMod,
  isVIP,
  onToggleMod,
  onToggleVIP,
  testID,
}: RoleActionsProps & { testID: string }) {
  const { formatMessage } = useIntl();
  // Without this, the "Roles" label would stand above an empty group.
  if (!onToggleMod && !onToggleVIP) return null;
  return (
    <ViewerCardSectionWithLabel label={formatMessage(messages.roles)} insetHorizontal={false}>
      <ActionGroup direction="column">
        {onToggleMod && (
          <FullRowAction
            icon={IconSword}
            label={formatMessage(isMod ? messages.removeMod : messages.addMod)}
            onPress={onToggleMod}
            testID={`${testID}-${isMod ? 'unmod' : 'mod'}`}
          />
        )}
        {onToggleVIP && (
          <FullRowAction
            icon={IconStar}
            label={formatMessage(isVIP ? messages.removeVIP : messages.addVIP)}
            onPress={onToggleVIP}
            testID={`${testID}-${isVIP ? 'unvip' : 'vip'}`}
          />
        )}
      </ActionGroup>
    </ViewerCardSectionWithLabel>
  );
}

export interface LowTrustActionsProps {
  treatment: LowTrustTreatment;
  onChange?: (change: MonitoringChange) => void;
}

/**
 * Without onChange both rows stay visible but disabled, which is how they look while the viewer's
 * tools are still loading.
 */
function LowTrustActions({ treatment, onChange, testID }: LowTrustActionsProps & { testID: string }) {
  const { formatMessage } = useIntl();
  // Each row offers the change that leads away from the current treatment. The word chosen is at
  // once the message key, the argument of onChange and the end of testID, so the three must keep
  // matching. For 'RESTRICTED' the rows are "monitor" and "unrestrict"; for a value that is
  // neither of the two tested here, "monitor" and "restrict".
  const monitoring = treatment === 'ACTIVE_MONITORING' ? 'unmonitor' : 'monitor';
  const restriction = treatment === 'RESTRICTED' ? 'unrestrict' : 'restrict';
  return (
    <ViewerCardSectionWithLabel label={formatMessage(messages.watch)} insetHorizontal={false}>
      <ActionGroup direction="column">
        <FullRowAction
          icon={IconVisibilityShown}
          label={formatMessage(messages[monitoring])}
          disabled={!onChange}
          onPress={() => onChange?.(monitoring)}
          testID={`${testID}-${monitoring}`}
        />
        <FullRowAction
          icon={IconLock}
          label={formatMessage(messages[restriction])}
          disabled={!onChange}
          onPress={() => onChange?.(restriction)}
          testID={`${testID}-${restriction}`}
        />
      </ActionGroup>
    </ViewerCardSectionWithLabel>
  );
}

/**
 * Joins the props of the sections, because the view spreads all of its props into the quick row
 * and the cells from the regular actions.
 */
export interface ModeratorActionsProps extends RegularActionsProps, ModActionsQuickRowProps {
  displayName: string;
  /** The length of a timeout of one's own, as typed so far; null while its field is closed. */
  customTimeout: string | null;
  /**
   * Any string keeps the field open with that text; null closes it.
   */
  setCustomTimeout(text: string | null): void;
  /** Whether it isn't known yet what the viewer may do. The usual tools already take their place, disabled. */
  isLoadingTools?: boolean;
  roles?: RoleActionsProps;
  lowTrust?: LowTrustActionsProps;
}

/** The moderator's actions, quickest first; the regular actions come last. */
export function ModeratorActionsView(props: ModeratorActionsProps) {
  const {
    displayName,
    isBanned,
    isTimedOut,
    canModerateTarget = false,
    onTimeout,
    onUntimeout,
    customTimeout,
    setCustomTimeout,
    isLoadingTools = false,
    lowTrust,
    roles,
    testID,
  } = props;
  // Both are needed: the right to moderate this user, and a handler to carry the timeout out.
  const canTimeout = canModerateTarget && onTimeout !== undefined;
  // A ban leaves no use for timeouts, so it hides them. A running timeout shows the section even
  // without the right to impose a new one. While tools load with canModerateTarget still false,
  // this is true and canTimeout false, so the rows appear disabled and what lies below doesn't
  // jump when the rights arrive.
  const hasTimeouts = !isBanned && (canTimeout || isTimedOut || isLoadingTools);
  // Without lowTrust there is no treatment to show. With it, the section still needs a handler,
  // except during loading.
  const hasMonitoring = lowTrust !== undefined && (lowTrust.onChange !== undefined || isLoadingTools);
  // Compared with null, not tested for truth, because a field that was just opened holds no text
  // yet and must still be shown.
  const isCustom = customTimeout !== null;
  // The shield at the end gets the flags that move the layout, joined into one string, so a change
  // in any of them changes its content. A user who gets timed out turns the first part from
  // "false" to "true". The handler is negated to a boolean, since a new function on each render
  // would otherwise count as a change. A new flag that shows or hides a section belongs in that
  // list too.
  return (
    <View style={sectionStyles.section} testID={`${testID}-moderator-actions`}>
      <ModActionsQuickRow {...props} />
      {hasTimeouts && (
        <TimeoutOptions
          displayName={displayName}
          isTimedOut={isTimedOut}
          canTimeout={canTimeout}
          onTimeout={onTimeout}
          onOpenCustom={() => setCustomTimeout(isCustom ? null : '')}
          onUntimeout={onUntimeout}
          testID={testID}
        />
      )}
      {isCustom && (
        <CustomTimeout
          text={customTimeout}
          onChangeText={setCustomTimeout}
          onTimeout={onTimeout}
          testID={testID}
        />
      )}
      {hasMonitoring && <LowTrustActions {...lowTrust} testID={testID} />}
      {roles && <RoleActions {...roles} testID={testID} />}
      <ActionGroup direction="row">
        <GiftCell {...props} />
        <FollowCell {...props} />
      </ActionGroup>
      <MentionGroup {...props} />
      <SafetyGroup {...props} />
      {/* "Timeout" becomes "Untimeout" under the finger, and what lies below it moves. */}
      <DoubleTapShield
        content={[isTimedOut, isBanned, isCustom, hasTimeouts, hasMonitoring, !roles?.onToggleMod].join()}
      />
    </View>
  );
}

export type ViewerCardActionsProps = ModeratorActionsProps & { canModerate?: boolean };

/**
 * canModerate picks the view, while canModerateTarget enables the buttons within it: a moderator
 * who opens another moderator's card gets this view with timeout and ban disabled. One's own card
 * gets the regular actions whatever the rights. canModerate is taken out of the props here and
 * isn't passed on.
 */
export const ViewerCardActionsView = ({ canModerate = false, ...props }: ViewerCardActionsProps) =>
  canModerate && !props.isSelf ? <ModeratorActionsView {...props} /> : <RegularActionsView {...props} />;
