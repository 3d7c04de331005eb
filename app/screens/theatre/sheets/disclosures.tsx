import { FeedContentLabelsSheet, PaidPromotionSheet } from '#app/screens/shared/content-labels/sheet';
import { useChannel, useChannelRecord, useTheatreSelector } from '#app/theatre-session';

/** The sheets behind the two disclosure tags over the video. */
export function DisclosureSheets() {
  const { displayName } = useChannel();
  const stream = useChannelRecord()?.stream;
  const kind = useTheatreSelector((state) => state.openDisclosure);
  const setKind = useTheatreSelector((state) => state.setOpenDisclosure);
  const close = () => setKind(null);
  return (
    <>
      <FeedContentLabelsSheet
        visible={kind === 'ccl'}
        onClose={close}
        contentLabels={stream?.contentClassificationLabels}
        channelDisplayName={displayName}
      />
      <PaidPromotionSheet visible={kind === 'paidPromotion'} onClose={close} />
    </>
  );
}
