import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, defineMessages } from '#app/components';
import type { ZelvaneContribution, ZelvanePayload } from '../../../kernel';
import { ChannelAvatars } from '../../pieces';
import { useZelvanePhase } from '../../timing';
import {
  contributionsForPage,
  isCurrentLevelPage,
  orderedContributionDurations,
  useZelvaneContributionPlan,
  ZELVANE_CONTRIBUTION_PAGES,
} from './plan';
import { WHOLE_PERCENT, ZelvaneContributionRow } from './row';

const messages = defineMessages({ departed: { id: 'Smjzik', defaultMessage: 'Also contributed' } });

function ZelvaneDepartedContributions({
  departed,
  share,
}: {
  departed: ZelvaneContribution[];
  share: number;
}) {
  const intl = useIntl();
  return (
    <View style={styles.departed} accessible testID="highlight-zelvane-contributions-departed">
      <CoreText type="caption" bold>
        {intl.formatMessage(messages.departed)}
      </CoreText>
      <ChannelAvatars channels={departed} avatarTestID="highlight-zelvane-contributions-departed-avatar" />
      <CoreText type="caption">{intl.formatNumber(share, WHOLE_PERCENT)}</CoreText>
    </View>
  );
}

/** Pages through the standings of a shared train. */
export function ZelvaneContributionsPanel({ payload }: { payload: ZelvanePayload }) {
  const { beatKey, plan } = useZelvaneContributionPlan(payload);
  const page = ZELVANE_CONTRIBUTION_PAGES[useZelvanePhase({ durations: orderedContributionDurations(plan) })];
  if (!page || plan.current.length === 0) return null;
  return (
    <View style={styles.page} testID="highlight-zelvane-contributions">
      {page === 'pastParticipants' && (
        <ZelvaneDepartedContributions departed={plan.departed} share={plan.departedShare} />
      )}
      {contributionsForPage(plan, page).map((row) => (
        <ZelvaneContributionRow
          key={`${beatKey}:${page}:${row.id}`}
          row={row}
          isCurrentLevel={isCurrentLevelPage(page)}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { width: '100%', flexDirection: 'row', alignItems: 'center', justifyContent: 'space-evenly' },
  departed: { flexDirection: 'row', alignItems: 'center', gap: 4 },
});
