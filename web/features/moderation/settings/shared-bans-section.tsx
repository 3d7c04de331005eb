/*
 * Renders a channel's shared-ban settings and saves each change as it is made, without a submit
 * button. The saved settings come from a query by login, while updates go out by channel ID.
 * Choices that are not saved yet are laid over the saved ones, so the controls show them at once.
 * The audience checkboxes work on the whole list of types: a click computes a new list, which
 * replaces the old one in the pending changes.
 */
import { FormGroup, LabeledControlRow, Select } from '#web/core-ui/forms';
import { LayoutBox, TextElement } from '#web/core-ui/layout';
import { formatMessage } from '#web/platform';
import { MissingContent, Section, useAutosave } from '../page-states';
import {
  type BansSharingChanges,
  banEvasionSignalLabel,
  DEFAULT_SHARED_BAN_TREATMENT,
  SHARED_BAN_TREATMENTS,
  type ShareWithMap,
  toShareWithMap,
  useBansSharingSettings,
  useUpdateBansSharingSettings,
} from '../shared-bans';
import { useRefetchOnBansSharingUpdate } from './use-bans-sharing-updates';

const OWNER = { _: 'SharedBansSettings' };

/** The audiences after one is switched. Switching any one off also ends "ALL". One that the page doesn't list stays. */
function audiencesAfter(types: readonly string[], audience: keyof ShareWithMap, isOn: boolean): string[] {
  // "ALL" stands alone in the list: on gives ['ALL'], off gives an empty list.
  if (audience === 'ALL') return isOn ? ['ALL'] : [];
  // The order of the spread matters: ALL is cleared after the map is expanded, then the clicked
  // audience is set. From ['ALL'], switching PARTNERS off first expands to four true entries and
  // ends as ['AFFILIATES', 'MUTUAL_FOLLOWERS'].
  const shareWith = { ...toShareWithMap({ shareWithTypes: types }), ALL: false, [audience]: isOn };
  // toShareWithMap drops FRIENDS, so it is missing from the map's keys and must be carried over
  // here. ['FRIENDS', 'PARTNERS'] with AFFILIATES switched on becomes ['AFFILIATES', 'PARTNERS',
  // 'FRIENDS'].
  const unlisted = types.filter((type) => !(type in shareWith));
  return [...Object.keys(shareWith).filter((type) => shareWith[type as keyof ShareWithMap]), ...unlisted];
}

interface AudiencesProps {
  types: readonly string[];
  onChange(types: string[]): void;
}

function Audiences({ types, onChange }: AudiencesProps) {
  const title = formatMessage('Share with', OWNER);
  // A saved "ALL" ticks all four boxes, because the map then holds true for each of them.
  const shareWith = toShareWithMap({ shareWithTypes: types });
  const audiences = [
    ['ALL', formatMessage('All channels', OWNER)],
    ['AFFILIATES', formatMessage('Affiliates', OWNER)],
    ['PARTNERS', formatMessage('Partners', OWNER)],
    ['MUTUAL_FOLLOWERS', formatMessage('Mutual followers', OWNER)],
  ] as const;
  return (
    <LayoutBox role="group" aria-label={title}>
      <TextElement fontWeight="semibold">{title}</TextElement>
      {audiences.map(([audience, label]) => (
        <LabeledControlRow
          key={audience}
          type="checkbox"
          checked={shareWith[audience]}
          onChange={({ target }) => onChange(audiencesAfter(types, audience, target.checked))}
        >
          {label}
        </LabeledControlRow>
      ))}
    </LayoutBox>
  );
}

export function SharedBansSection({ channelID, channelLogin }: { channelID: string; channelLogin: string }) {
  const saved = useBansSharingSettings({ channelLogin });
  const { unsaved, change } = useAutosave<BansSharingChanges>(
    useUpdateBansSharingSettings(channelID),
    saved.refetch,
  );
  useRefetchOnBansSharingUpdate(channelID, saved);

  const title = formatMessage('Shared bans', OWNER);
  // This return has to stay below the hooks, which React needs to run in the same order on each
  // render. The settings are undefined before the first response.
  if (!saved.bansSharingSettings) {
    return (
      <Section title={title}>
        <MissingContent query={saved} />
      </Section>
    );
  }
  // Unsaved values come last so that they win over saved ones. The default treatment applies only
  // to undefined, which is why the settings hook turns a null treatment into undefined.
  const {
    isEnabled,
    shareWithTypes,
    treatment = DEFAULT_SHARED_BAN_TREATMENT,
    isModCommentsSharingDisabled,
  } = { ...saved, ...unsaved };
  // The other controls are shown only while sharing is on. The mod comments setting is stored as a
  // negative, so its toggle is inverted both when read and when changed: switching it on sends
  // isModCommentsSharingDisabled as false.
  return (
    <Section title={title}>
      <LabeledControlRow
        type="toggle"
        hint={formatMessage('Other channels see whom this channel has banned.', OWNER)}
        checked={isEnabled}
        onChange={({ target }) => change({ isEnabled: target.checked })}
      >
        {formatMessage('Share bans', OWNER)}
      </LabeledControlRow>
      {isEnabled && (
        <>
          <Audiences types={shareWithTypes} onChange={(types) => change({ shareWithTypes: types })} />
          <FormGroup label={formatMessage('Users banned elsewhere', OWNER)}>
            <Select value={treatment} onChange={({ target }) => change({ treatment: target.value })}>
              {SHARED_BAN_TREATMENTS.map((value) => (
                <option key={value} value={value}>
                  {banEvasionSignalLabel(value)}
                </option>
              ))}
            </Select>
          </FormGroup>
          <LabeledControlRow
            type="toggle"
            checked={!isModCommentsSharingDisabled}
            onChange={({ target }) => change({ isModCommentsSharingDisabled: !target.checked })}
          >
            {formatMessage('Share mod comments', OWNER)}
          </LabeledControlRow>
        </>
      )}
    </Section>
  );
}
