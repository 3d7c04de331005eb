/*
 * Renders the verification requirements for email and phone and the exemptions from them. It keeps
 * no state: the controls show the options passed in, and a change goes to onChange as an object
 * with the one field that was touched. Both requirements share the same row layout, and the text
 * for the partial mode is built from that requirement's own configuration.
 */
import { FormGroup, LabeledControlRow, Select } from '#web/core-ui/forms';
import { formatMessage } from '#web/platform';
import { Section } from '../page-states';
import type { ChatSettings, ChatSettingsChanges } from './chat-settings';

const OWNER = { _: 'VerificationSettings' };
const MINUTES_A_DAY = 1440;

type Options = NonNullable<ChatSettings['accountVerificationOptions']>;

/** Whom the mode "PARTIAL" asks to verify. */
function describePartial(config: Options['partialEmailVerificationConfig']): string {
  // Rounds up, so part of a day counts as a whole one: 1440 minutes give 1 day and 1500 give 2. A
  // missing minimum gives 0.
  const inDays = (minutes: number | null | undefined) => ({
    days: Math.ceil((minutes ?? 0) / MINUTES_A_DAY),
  });
  // A rule that is off leaves a falsy entry, which the filter removes before the sentences are
  // joined with spaces. With no rule on, the result is an empty string.
  return [
    config?.shouldRestrictFirstTimeChatters && formatMessage('First-time chatters.', OWNER),
    config?.shouldRestrictBasedOnAccountAge &&
      formatMessage(
        'Accounts younger than {days, plural, one {a day} other {# days}}.',
        inDays(config.minimumAccountAgeInMinutes),
        OWNER,
      ),
    config?.shouldRestrictBasedOnFollowerAge &&
      formatMessage(
        'Followers of less than {days, plural, one {a day} other {# days}}.',
        inDays(config.minimumFollowerAgeInMinutes),
        OWNER,
      ),
  ]
    .filter(Boolean)
    .join(' ');
}

interface VerificationSectionProps {
  options: Options;
  onChange(changes: ChatSettingsChanges): void;
}

export function VerificationSection({ options, onChange }: VerificationSectionProps) {
  // The literal types from "as const" let options[field] be checked as a mode below. The
  // configuration travels with its field, so that the email row can't show the phone rules.
  const modes = [
    ['emailVerificationMode', formatMessage('Verified email', OWNER), options.partialEmailVerificationConfig],
    [
      'phoneVerificationMode',
      formatMessage('Verified phone number', OWNER),
      options.partialPhoneVerificationConfig,
    ],
  ] as const;
  const exemptions = [
    ['isSubscriberExempt', formatMessage('Subscribers are exempt', OWNER)],
    ['isVIPExempt', formatMessage('VIPs are exempt', OWNER)],
    ['isModeratorExempt', formatMessage('Moderators are exempt', OWNER)],
  ] as const;
  // The hint appears only for "PARTIAL", even if a configuration exists under another mode. A
  // missing mode shows as "NONE", and a missing exemption as off. Switching on the VIP row, for
  // example, reports { isVIPExempt: true } and nothing else.
  return (
    <Section title={formatMessage('Chat verification', OWNER)}>
      {modes.map(([field, label, config]) => (
        <FormGroup
          key={field}
          label={label}
          hint={options[field] === 'PARTIAL' ? describePartial(config) : undefined}
        >
          <Select
            value={options[field] ?? 'NONE'}
            onChange={({ target }) => onChange({ [field]: target.value })}
          >
            <option value="NONE">{formatMessage('Not required', OWNER)}</option>
            <option value="PARTIAL">{formatMessage('Required of some chatters', OWNER)}</option>
            <option value="ALL">{formatMessage('Required of all chatters', OWNER)}</option>
          </Select>
        </FormGroup>
      ))}
      <div>
        {exemptions.map(([field, label]) => (
          <LabeledControlRow
            key={field}
            type="toggle"
            checked={options[field] === true}
            onChange={({ target }) => onChange({ [field]: target.checked })}
          >
            {label}
          </LabeledControlRow>
        ))}
      </div>
    </Section>
  );
}
