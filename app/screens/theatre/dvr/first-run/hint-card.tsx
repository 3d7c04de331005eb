import { useIntl } from 'react-intl';
import { CoreText, defineMessages, INTRO_DIALOG_RADIUS, IntroDialog } from '#app/components';
import { DvrFtueBanner, dvrFtueArtOverhang } from './banner';

const messages = defineMessages({
  title: { id: 'RewindHint.title', defaultMessage: 'Missed something? Rewind' },
  body: {
    id: 'RewindHint.body',
    defaultMessage: 'Drag the bar to go back in a live stream. Tap Live to catch up.',
  },
  dismiss: { id: 'RewindHint.dismiss', defaultMessage: 'Got It' },
});

export function DvrFtueCard({ onDismiss }: { onDismiss(): void }) {
  const { formatMessage } = useIntl();
  return (
    <IntroDialog
      art={<DvrFtueBanner cornerRadius={INTRO_DIALOG_RADIUS} />}
      artOverhang={dvrFtueArtOverhang}
      title={formatMessage(messages.title)}
      dismissLabel={formatMessage(messages.dismiss)}
      onDismiss={onDismiss}
      testID="dvr-ftue"
    >
      <CoreText color="alt">{formatMessage(messages.body)}</CoreText>
    </IntroDialog>
  );
}
