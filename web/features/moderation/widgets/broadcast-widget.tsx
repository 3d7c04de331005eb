import { useState } from 'react';
import { CoreIconButton } from '#web/core-ui/buttons';
import { FormGroup, Select } from '#web/core-ui/forms';
import { SourceIconTrash } from '#web/core-ui/icons';
import { formatDisplayNameWithLogin, formatMessage } from '#web/platform';
import { UserLine } from '../../page-parts';
import {
  CoStreamingAllowlistUserSearch,
  findBroadcastLanguage,
  getSortedBroadcastLanguages,
} from '../broadcast';
import { MissingContent, type ModeratedChannel } from '../page-states';
import { useBroadcastSettings } from './use-broadcast-settings';

const OWNER = { _: 'BroadcastWidget' };

export function BroadcastWidget({ channelID }: ModeratedChannel) {
  const { query, settings, save, isSaving } = useBroadcastSettings(channelID);
  const [pendingLanguage, setPendingLanguage] = useState<string>();
  if (!settings) return <MissingContent query={query} />;

  const savedLanguage = findBroadcastLanguage(settings.language?.toLowerCase() ?? '')?.code ?? 'other';
  const allowlist = settings.costreamingAllowlist ?? [];

  async function chooseLanguage(language: string): Promise<void> {
    setPendingLanguage(language);
    await save({ language });
    setPendingLanguage((latest) => (latest === language ? undefined : latest));
  }

  return (
    <>
      <FormGroup label={formatMessage('Language', OWNER)}>
        <Select
          value={pendingLanguage ?? savedLanguage}
          onChange={(event) => chooseLanguage(event.target.value)}
        >
          {getSortedBroadcastLanguages().map(({ code, label }) => (
            <option key={code} value={code}>
              {label}
            </option>
          ))}
        </Select>
      </FormGroup>
      <FormGroup label={formatMessage('Who may co-stream', OWNER)}>
        <CoStreamingAllowlistUserSearch
          autoFocus={false}
          clearOnSelect
          disabled={isSaving}
          filterUser={({ id }) => id !== channelID && !allowlist.some((allowed) => allowed.id === id)}
          onOptionClick={({ id }) => save({ allowCostreamerID: id })}
        />
      </FormGroup>
      {allowlist.map(({ id, login, displayName, profileImageURL }) => {
        const name = formatDisplayNameWithLogin(login, displayName, true);
        return (
          <UserLine key={id} name={name} imageURL={profileImageURL}>
            <CoreIconButton
              icon={SourceIconTrash}
              aria-label={formatMessage('Remove {name}', { name }, OWNER)}
              disabled={isSaving}
              onClick={() => save({ removeCostreamerID: id })}
            />
          </UserLine>
        );
      })}
    </>
  );
}
