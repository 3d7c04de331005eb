import { useIntl } from 'react-intl';
import { CoreText, defineMessages, FSI, PDI } from '#app/components';
import { formatClockTime, useUses24HourClock } from '#app/host';

const messages = defineMessages({
  line: { id: 'ModLogs.actionLine', defaultMessage: '{time} {label}' },
  // Stands for the name of an unknown user.
  unknown: { id: 'ModLogs.unknownUser', defaultMessage: 'unknown' },
});

export type ActionFragment =
  { kind: 'user'; login: string } | { kind: 'unknown' } | { kind: 'text'; text: string };

interface Token {
  __typename?: string;
  login?: string | null;
  text?: string | null;
}

/** A token of an action's label; null for a type that the app doesn't know. */
export function actionFragmentOf(token: Token | null | undefined): ActionFragment | null {
  switch (token?.__typename) {
    case 'User':
      return { kind: 'user', login: token.login ?? '' };
    case 'UserError':
    case 'UserDoesNotExist':
      return { kind: 'unknown' };
    case 'ModActionsLocalizedTextToken':
      return { kind: 'text', text: token.text ?? '' };
    default:
      return null;
  }
}

interface ActionTextProps {
  timeMs: number;
  fragments: readonly ActionFragment[];
  /** Shown when there are no fragments. */
  fallbackString: string;
  testID: string;
  timeTestID: string;
}

/** A moderator's action with its time, the names in bold. */
export function ActionText({ timeMs, fragments, fallbackString, testID, timeTestID }: ActionTextProps) {
  const intl = useIntl();
  const uses24HourClock = useUses24HourClock();
  const time = (
    <CoreText key="time" type="caption" color="alt-2" tabularNums testID={timeTestID}>
      {formatClockTime(timeMs, intl, uses24HourClock, { keepDayPeriod: true })}
    </CoreText>
  );
  const parts = fragments.map((fragment, index) =>
    fragment.kind === 'text' ? (
      fragment.text
    ) : (
      // biome-ignore lint/suspicious/noArrayIndexKey: a label's fragments never change their order.
      <CoreText key={index} bold>
        {fragment.kind === 'user' ? `${FSI}${fragment.login}${PDI}` : intl.formatMessage(messages.unknown)}
      </CoreText>
    ),
  );
  const label = <CoreText key="label">{parts.length > 0 ? parts : fallbackString}</CoreText>;
  return <CoreText testID={testID}>{intl.formatMessage(messages.line, { time, label })}</CoreText>;
}
