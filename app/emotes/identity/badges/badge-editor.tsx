import { useQuery } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import {
  defineMessages,
  IconBan,
  Layout,
  LoadFailure,
  LoadingSpinner,
  SettingsSectionCard,
  ToggleableSettingsListItem,
} from '#app/components';
import { noop } from '#app/platform';
import type { TrackIdentityInteraction } from '../analytics';
import { IdentitySection } from '../section';
import { Swatch } from '../swatch';
import type { DisplayBadge } from './badge-image';
import { type BadgeChoice, BadgeOptions } from './badge-options';
import { BADGE_EDITOR_QUERY } from './operations';
import { SubscriberBadgeSection } from './subscriber-section';
import { useRefocusAfterReveal } from './use-refocus-after-reveal';
import { useChannelBadgeWrites, useGlobalBadgeWrite, useRoleBadgeWrite } from './writes';

const messages = defineMessages({
  // No badge.
  none: { id: 'BadgeEditor.none', defaultMessage: 'None' },
  global: { id: 'BadgeEditor.global', defaultMessage: 'Global Badge' },
  globalCaption: { id: 'BadgeEditor.globalCaption', defaultMessage: 'Appears in every channel.' },
  channel: { id: 'BadgeEditor.channel', defaultMessage: 'Channel Badge' },
  channelToggle: { id: 'BadgeEditor.channelToggle', defaultMessage: 'Use a different badge here' },
  role: { id: 'BadgeEditor.role', defaultMessage: 'Role Badge' },
  failed: { id: 'BadgeEditor.failed', defaultMessage: "Your badges didn't load" },
});

interface SharedProps {
  channelId: string;
  trackInteraction: TrackIdentityInteraction;
  testID: string;
}

function GlobalBadges({ channelId, trackInteraction, testID, badges, selected }: SharedProps & BadgeChoice) {
  const { formatMessage } = useIntl();
  const select = useGlobalBadgeWrite(selected, channelId, trackInteraction);
  const label = formatMessage(messages.global);
  return (
    <IdentitySection heading={label} caption={formatMessage(messages.globalCaption)}>
      <BadgeOptions
        label={label}
        badges={badges}
        selected={selected}
        onSelect={select}
        testID={`${testID}-global`}
      >
        <Swatch
          label={formatMessage(messages.none)}
          selected={!selected}
          onPress={() => selected && select(null)}
          testID={`${testID}-global-none`}
        >
          <IconBan size={24} fillColor="textAlt2" />
        </Swatch>
      </BadgeOptions>
    </IdentitySection>
  );
}

function ChannelBadges({ channelId, trackInteraction, testID, badges, selected }: SharedProps & BadgeChoice) {
  const { formatMessage } = useIntl();
  const { selectBadge, deselectBadge } = useChannelBadgeWrites(selected, channelId, trackInteraction);
  const { rowRef, keepFocusOnRow, cancelPendingRefocus } = useRefocusAfterReveal();
  const [first] = badges;
  if (!first) return null;
  const label = formatMessage(messages.channel);
  return (
    <IdentitySection heading={label}>
      <SettingsSectionCard>
        <ToggleableSettingsListItem
          ref={rowRef}
          title={formatMessage(messages.channelToggle)}
          enabled={selected !== undefined}
          onToggle={(isOn) => {
            void (isOn ? selectBadge(first) : deselectBadge());
            // The badges show at once, not when the choice is saved.
            keepFocusOnRow();
          }}
          testID={`${testID}-channel-toggle`}
        />
      </SettingsSectionCard>
      {selected && (
        <BadgeOptions
          label={label}
          badges={badges}
          selected={selected}
          onSelect={(badge) => {
            cancelPendingRefocus();
            void selectBadge(badge);
          }}
          testID={`${testID}-channel`}
        />
      )}
    </IdentitySection>
  );
}

function RoleBadges({ channelId, trackInteraction, testID, badges, selected }: SharedProps & BadgeChoice) {
  const label = useIntl().formatMessage(messages.role);
  const select = useRoleBadgeWrite(selected, channelId, trackInteraction);
  if (badges.length < 2) return null;
  return (
    <IdentitySection heading={label}>
      <BadgeOptions
        label={label}
        badges={badges}
        selected={selected}
        onSelect={select}
        testID={`${testID}-role`}
      />
    </IdentitySection>
  );
}

const choiceOf = (
  badges: readonly DisplayBadge[] | null | undefined,
  selected: { id: string } | null | undefined,
): BadgeChoice => ({ badges: badges ?? [], selected: badges?.find(({ id }) => id === selected?.id) });

/** The viewer's global, channel, role and subscriber badges. */
export function BadgeEditor({
  displayBadges,
  ...shared
}: SharedProps & { displayBadges: readonly DisplayBadge[] }) {
  const { formatMessage } = useIntl();
  const { data, loading, refetch } = useQuery(BADGE_EDITOR_QUERY, {
    variables: { channelID: shared.channelId },
    // Badges are earned while the app runs, so the cached list may lack some.
    fetchPolicy: 'cache-and-network',
    nextFetchPolicy: 'cache-first',
  });
  if (!data) {
    if (loading) return <LoadingSpinner fillContent />;
    return (
      <LoadFailure
        text={formatMessage(messages.failed)}
        onRetry={() => void refetch().catch(noop)}
        testID={`${shared.testID}-badges-failed`}
      />
    );
  }
  const user = data.currentUser;
  const self = data.channel?.self;
  const benefit = self?.subscriptionBenefit;
  // The tenure counts finished months, and outlives the subscription.
  const monthsSubscribed = benefit ? Math.max(1, self?.subscriptionTenure?.months ?? 0) : 0;
  return (
    <Layout gap="s0200">
      <GlobalBadges {...shared} {...choiceOf(user?.availableBadges, user?.selectedBadge)} />
      <ChannelBadges {...shared} {...choiceOf(self?.availableBadges, self?.selectedBadge)} />
      <RoleBadges {...shared} {...choiceOf(self?.availableRoleBadges, self?.selectedRoleBadge)} />
      <SubscriberBadgeSection
        editor={{ monthsSubscribed, subscriptionTier: benefit?.tier }}
        displayBadges={displayBadges}
        noneLabel={formatMessage(messages.none)}
        testID={shared.testID}
      />
    </Layout>
  );
}
