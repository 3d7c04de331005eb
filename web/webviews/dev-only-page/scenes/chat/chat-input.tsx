import { use, useCallback, useMemo, useState } from 'react';
import { Button } from '#web/core-ui/buttons';
import { Input } from '#web/core-ui/forms';
import { CoreImage } from '#web/core-ui/images';
import {
  ChatInputValueContext,
  extensionPath,
  manageExtensionsPath,
  whisperThreadID,
} from '#web/features/chat';
import {
  middleSourceOf,
  prepareEmoteSets,
  sortEmoteSuggestions,
  uniqueEmotesByToken,
  useAvailableEmoteSets,
} from '#web/features/emotes';
import { usePageStore } from '#web/platform';
import { Action, type SceneChannel, Section, Value } from '../../scene';
import { Row } from '../../specimen';

const MAX_SUGGESTIONS = 8;

function MessageField() {
  const { setChatInputRef, setAutocompleteInputRef } = use(ChatInputValueContext);
  const register = useCallback(
    (input: HTMLInputElement | null) => {
      setChatInputRef(input);
      setAutocompleteInputRef(
        input && {
          getValue: () => input.value,
          setValue(value) {
            input.value = value;
          },
        },
      );
    },
    [setChatInputRef, setAutocompleteInputRef],
  );
  return <Input ref={register} aria-label="Chat message" placeholder="Send a message" />;
}

function Suggestions({ channelID }: { channelID: string }) {
  const { appendToChatInput } = use(ChatInputValueContext);
  const [search, setSearch] = useState('');
  const sets = useAvailableEmoteSets(channelID);
  const emotes = useMemo(
    () => uniqueEmotesByToken(prepareEmoteSets(sets, true).flatMap((set) => set.emotes)),
    [sets],
  );
  const found = emotes.filter(({ token }) => token.toLowerCase().includes(search.toLowerCase()));
  return (
    <>
      <Input
        aria-label="Emote search"
        placeholder="Search emotes"
        value={search}
        onChange={(event) => setSearch(event.target.value)}
      />
      <Row>
        {sortEmoteSuggestions(found, search)
          .slice(0, MAX_SUGGESTIONS)
          .map(({ id, displayName, srcSet }) => (
            <Button key={id} variant="text" onClick={() => appendToChatInput(displayName, true)}>
              <CoreImage
                src={middleSourceOf(srcSet)}
                srcSet={srcSet}
                alt={displayName}
                width={28}
                height={28}
              />
            </Button>
          ))}
      </Row>
    </>
  );
}

export function ChatInput({ channel }: { channel: SceneChannel }) {
  const { focusInput, blurInput } = use(ChatInputValueContext);
  const userID = usePageStore((state) => state.currentUser?.id);
  return (
    <Section title="Chat input">
      <Suggestions channelID={channel.id} />
      <MessageField />
      <Row>
        <Action label="Focus" run={focusInput} />
        <Action label="Blur" run={blurInput} />
      </Row>
      <Value name="whisper thread" value={userID ? whisperThreadID(userID, channel.id) : 'signed out'} />
      <Value
        name="extension paths"
        value={[extensionPath('lap-timer', '1.2.3'), manageExtensionsPath(channel.login)]}
      />
    </Section>
  );
}
