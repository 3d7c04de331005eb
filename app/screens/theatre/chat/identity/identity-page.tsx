import { useState } from 'react';
import { useIntl } from 'react-intl';
import { CHAT_IDENTITY_NIMBO_CTA_LOCATION, useNimboInfo } from '#app/commerce/nimbo';
import { ActiveCampaignsCard } from '#app/community/drops/collection';
import { defineMessages, Layout, useSnackbar } from '#app/components';
import {
  BadgeEditor,
  ColorChooser,
  type CustomColorActionKey,
  IDENTITY_MENU_ACTION,
  IdentitySection,
  useChatIdentityAnalytics,
} from '#app/emotes/identity';
import { useCurrentUser } from '#app/graphql/viewer';
import { clock, useTrack } from '#app/platform';
import { generateCommerceSessionId, NimboAction, trackNimboMenuInteraction } from '#app/telemetry';
import { useChannel } from '#app/theatre-session';
import { useColorCommand } from '../commands/runners';
import { useTheatreChatCoordinationContext } from '../room';
import { ChatIdentityPreview } from './preview';
import type { ChatIdentityRecord } from './use-chat-identity';

const TEST_ID = 'chat-identity';

const NIMBO_ACTIONS: Record<CustomColorActionKey, NimboAction> = {
  custom_color_impression: NimboAction.CustomColorImpression,
  edit_tap: NimboAction.CustomColorEdit,
  select_tap: NimboAction.CustomColorSelect,
  unlock_tap: NimboAction.CustomColorUnlock,
  color_saved: NimboAction.CustomColorSaved,
};

const messages = defineMessages({
  preview: { id: 'ChatIdentity.preview', defaultMessage: 'Identity Preview' },
  caption: {
    id: 'ChatIdentity.caption',
    defaultMessage: 'How your name will appear in chat on {channel}’s channel:',
  },
});

function IdentityPreviewBlock({
  identity,
  channelDisplayName,
}: {
  identity: ChatIdentityRecord;
  channelDisplayName: string;
}) {
  const { formatMessage } = useIntl();
  return (
    <IdentitySection
      heading={formatMessage(messages.preview)}
      caption={formatMessage(messages.caption, { channel: channelDisplayName })}
      testID={`${TEST_ID}-preview`}
    >
      <ChatIdentityPreview {...identity} testID={`${TEST_ID}-preview-identity`} />
    </IdentitySection>
  );
}

interface ChatIdentityPageProps {
  identity: ChatIdentityRecord;
  /** Closes the sheet and opens the membership's tray. */
  onUnlockNimbo(commerceSessionId: string): void;
}

/** The viewer's name colour and badges in this channel. */
export function ChatIdentityPage({ identity, onUnlockNimbo }: ChatIdentityPageProps) {
  const channel = useChannel();
  const { addSnackbar } = useSnackbar();
  const track = useTrack();
  const { trackInteraction } = useChatIdentityAnalytics(channel.id);
  const { chatStore } = useTheatreChatCoordinationContext();
  const { handleColor } = useColorCommand({ syncChatColor: chatStore.getState().setSelfColor });
  const hasNimbo = useCurrentUser(true)?.hasNimbo ?? false;
  const { freeTrialDays } = useNimboInfo();
  const [openedAt] = useState(() => clock().now());
  const [commerceSessionId] = useState(generateCommerceSessionId);

  async function selectColor(hex: string): Promise<void> {
    const { notice, chatColor } = await handleColor(hex);
    if (chatColor === null && notice) addSnackbar({ message: notice, type: 'error' });
    if (chatColor !== null && chatColor !== identity.chatColor)
      trackInteraction(IDENTITY_MENU_ACTION.colorChange, identity.chatColor, chatColor);
  }
  function trackCustomColor(key: CustomColorActionKey): void {
    trackNimboMenuInteraction(track, {
      action: NIMBO_ACTIONS[key],
      ctaLocation: CHAT_IDENTITY_NIMBO_CTA_LOCATION,
      mobileCommerceSessionId: commerceSessionId,
      isFreeTrial: Boolean(freeTrialDays),
    });
  }

  return (
    <Layout gap="s0200" paddingBottom="s0100" testID={TEST_ID}>
      <IdentityPreviewBlock identity={identity} channelDisplayName={channel.displayName} />
      <ColorChooser
        selectedColor={identity.chatColor}
        hasNimbo={hasNimbo}
        onSelectColor={selectColor}
        onCustomColorAction={trackCustomColor}
        onUnlockNimbo={() => onUnlockNimbo(commerceSessionId)}
        testID={TEST_ID}
      />
      {channel.id && (
        <BadgeEditor
          channelId={channel.id}
          displayBadges={identity.badges}
          trackInteraction={trackInteraction}
          testID={TEST_ID}
        />
      )}
      <ActiveCampaignsCard now={openedAt} />
    </Layout>
  );
}
