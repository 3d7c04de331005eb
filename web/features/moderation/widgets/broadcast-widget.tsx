/*
 * Edits a channel's language and the list of people who may co-stream. `useBroadcastSettings`
 * supplies the settings, the changes still unsaved and `change`, through which each edit goes. An
 * unsaved language is shown at once, whereas the controls of the list are disabled until nothing
 * is left to save. Somebody removed keeps a row marked as such, so that the rows below don't move
 * under the pointer.
 */
import { CoreIconButton } from '#web/core-ui/buttons';
import { FormGroup, Select } from '#web/core-ui/forms';
import { SourceIconTrash } from '#web/core-ui/icons';
import { LayoutBox, TextElement } from '#web/core-ui/layout';
import {
  formatDisplayNameWithLogin,
  formatMessage,
  useGroupFocusFallback,
  useSteadyList,
} from '#web/platform';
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
  const { query, settings, unsaved, change } = useBroadcastSettings(channelID);
  // Can hold more people than the allowlist, because it includes those just removed, marked with
  // `isGone`. Called before the return below, since hooks must run on every render, and so it has
  // to accept a list that isn't there yet.
  const rows = useSteadyList(settings?.costreamingAllowlist);
  const focusFallback = useGroupFocusFallback();
  if (!settings) return <MissingContent query={query} />;

  // Lower-cased for the lookup, so 'DE' is searched as 'de'. A language that is missing or not
  // found selects 'other'.
  const savedLanguage = findBroadcastLanguage(settings.language?.toLowerCase() ?? '')?.code ?? 'other';
  // The search filters by this and not by `rows`, so that somebody just removed can be found and
  // added again.
  const allowlist = settings.costreamingAllowlist ?? [];
  // A change of any kind counts, so an unsaved language also locks the search and the remove
  // buttons. The language itself can still be changed meanwhile.
  const isSaving = Object.keys(unsaved).length > 0;

  // The search leaves out the channel itself and everybody already allowed, so neither can be
  // added.
  return (
    <>
      <FormGroup label={formatMessage('Language', OWNER)}>
        <Select
          value={unsaved.language ?? savedLanguage}
          onChange={(event) => change({ language: event.target.value })}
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
          onOptionClick={({ id }) => change({ allowCostreamerID: id })}
        />
      </FormGroup>
      {rows.length > 0 && (
        <LayoutBox {...focusFallback} display="flex" flexDirection="column" gap={1.5}>
          {rows.map(({ item: { id, login, displayName, profileImageURL }, isGone }) => {
            // Also goes into the remove button's label, or screen readers would hear the same
            // label on each row.
            const name = formatDisplayNameWithLogin(login, displayName, true);
            return (
              <UserLine key={id} name={name} imageURL={profileImageURL}>
                {isGone ? (
                  // As high as the button, so that the rows below stay.
                  <TextElement display="flex" alignItems="center" minHeight="4rem" color="alt-2">
                    {formatMessage('Removed', OWNER)}
                  </TextElement>
                ) : (
                  <CoreIconButton
                    icon={SourceIconTrash}
                    aria-label={formatMessage('Remove {name}', { name }, OWNER)}
                    disabled={isSaving}
                    onClick={() => change({ removeCostreamerID: id })}
                  />
                )}
              </UserLine>
            );
          })}
        </LayoutBox>
      )}
    </>
  );
}
