import { useEffect, useRef } from 'react';
import { useIntl } from 'react-intl';
import { ChatPrivateCallout, PrivateCalloutClickType, pushCallout, useCalloutWhileTrue } from '#app/callouts';
import { defineMessages } from '#app/components';
import { useOpenModView } from '#app/moderation/mod-view';
import { clock, newGuid, type ViewerId } from '#app/platform';
import { moderatorAdded, usePubsubTopicOptional } from '#app/pubsub';
import { createViewerStorageKey, useViewerStorage } from '#app/storage';
import { useChannel } from '#app/theatre-session';
import { ArmoredKnightIllustration } from './armored-knight';
import { type CalloutBodyProps, sharedMessages } from './kind';

const MOD_TOOLS_CALLOUT_DELAY_MS = 3000;
const MOD_TOOLS_TIMEOUT_SECONDS = 15;
const APPOINTED_MODERATOR_TIMEOUT_SECONDS = 15;

const messages = defineMessages({
  title: { id: 'ModeratorCallout.title', defaultMessage: 'Access more tools in Rur Idud!' },
});

const modToolsCalloutDismissed = createViewerStorageKey('modToolsCalloutDismissed', false);

interface ModeratorServiceOptions {
  currentUserID: ViewerId;
  channelID: string | undefined;
  channelLogin: string;
  isModerator: boolean;
}

/** Points the viewer to Rur Idud: when they are appointed, or else shortly after they enter a channel they moderate. */
export function useModeratorCalloutServices({
  currentUserID,
  channelID,
  channelLogin,
  isModerator,
}: ModeratorServiceOptions): void {
  const appointedIn = useRef<string>(undefined);
  usePubsubTopicOptional(moderatorAdded(currentUserID, channelID), ({ targetUserID, createdBy }) => {
    if (targetUserID !== currentUserID) return;
    appointedIn.current = channelID;
    pushCallout({
      key: newGuid(),
      event: { type: 'appointed-moderator', userID: targetUserID, author: createdBy },
    });
  });

  const { value: isDismissed, isHydrated } = useViewerStorage(modToolsCalloutDismissed);
  const mayModerate = isModerator || (channelID !== undefined && currentUserID === channelID);
  const isDue = isHydrated && !isDismissed && mayModerate;
  useEffect(() => {
    if (!isDue) return;
    const timer = clock().setTimeout(() => {
      // An appointment has shown the same card already.
      if (appointedIn.current === channelID) return;
      pushCallout(
        { key: `mod-tools-available:${channelLogin}`, event: { type: 'mod-tools-available', channelLogin } },
        true,
      );
    }, MOD_TOOLS_CALLOUT_DELAY_MS);
    return () => clock().clearTimeout(timer);
  }, [channelID, channelLogin, isDue]);
  useCalloutWhileTrue('mod-tools-available', mayModerate);
  useCalloutWhileTrue('appointed-moderator', mayModerate);
}

type ModeratorCalloutProps = CalloutBodyProps<'mod-tools-available' | 'appointed-moderator'>;

function ModeratorCard(
  props: ModeratorCalloutProps & { artSize: number; durationSeconds: number; testID: string },
) {
  const { act, onClose, onTimeout, artSize, durationSeconds, testID } = props;
  const { formatMessage } = useIntl();
  const openModView = useOpenModView(useChannel().id);
  return (
    <ChatPrivateCallout
      title={formatMessage(messages.title)}
      icon={<ArmoredKnightIllustration size={artSize} testID={`${testID}-icon`} />}
      primaryAction={{
        label: formatMessage(sharedMessages.open),
        onPress: () => act(openModView, PrivateCalloutClickType.OpenModView),
      }}
      onClose={onClose}
      progressBar={{ durationSeconds, onTimeout }}
      overlay
      testID={testID}
    />
  );
}

/** Only the close control ends this callout for good; after "Open" or a time-out it returns on a later visit. */
export function ModToolsAvailableCallout(props: ModeratorCalloutProps) {
  const { setValue: setDismissed } = useViewerStorage(modToolsCalloutDismissed);
  function dismissForGood(): void {
    setDismissed(true);
    props.onClose();
  }
  return (
    <ModeratorCard
      {...props}
      onClose={dismissForGood}
      artSize={48}
      durationSeconds={MOD_TOOLS_TIMEOUT_SECONDS}
      testID="mod-tools-callout"
    />
  );
}

export const AppointedModeratorCallout = (props: ModeratorCalloutProps) => (
  <ModeratorCard
    {...props}
    artSize={44}
    durationSeconds={APPOINTED_MODERATOR_TIMEOUT_SECONDS}
    testID="appointed-moderator-callout"
  />
);
