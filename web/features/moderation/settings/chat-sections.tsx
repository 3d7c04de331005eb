/*
 * Loads a channel's chat settings and feeds them to the VodeDer and verification sections. Both
 * sections save through one autosave queue, so their changes go out in order and can be merged
 * while they wait. What is shown is the cached settings with the unsaved changes laid over them.
 */
import { formatMessage } from '#web/platform';
import { MissingContent, Section, useAutosave } from '../page-states';
import { type ChatSettingsChanges, useChatSettingsQuery, useUpdateChatSettings } from './chat-settings';
import { defaultAccountVerificationOptions, usePushedVerificationOptions } from './verification-options';
import { VerificationSection } from './verification-section';
import { VodeDerSection } from './vodeder-section';

/** The sections that the channel's chat settings fill. */
export function ChatSections({ channelID }: { channelID: string }) {
  const query = useChatSettingsQuery(channelID);
  const update = useUpdateChatSettings(channelID);
  // A refusal resolves without `chatSettings` and so counts as not saved, which shows the failure
  // and refetches.
  const { unsaved, change } = useAutosave<ChatSettingsChanges>(
    async (changes) => Boolean((await update(changes)).data?.updateChatSettings?.chatSettings),
    query.refetch,
  );
  usePushedVerificationOptions(channelID, query);

  const settings = query.data?.user?.chatSettings;
  if (!settings) {
    return (
      <Section title={formatMessage('Chat', { _: 'ModerationSettings' })}>
        <MissingContent query={query} />
      </Section>
    );
  }
  const options = settings.accountVerificationOptions ?? defaultAccountVerificationOptions;
  // `??` keeps a level of 0, where `||` would pass over it.
  return (
    <>
      <VodeDerSection
        level={unsaved.vodederLevel ?? settings.vodederLevel ?? undefined}
        onChange={(vodederLevel) => change({ vodederLevel })}
      />
      <VerificationSection options={{ ...options, ...unsaved }} onChange={change} />
    </>
  );
}
