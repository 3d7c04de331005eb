import { useIntl } from 'react-intl';
import { useWindowDimensions } from 'react-native';
import { type AnchorRef, FTUEPopover } from '#app/components';
import { createStorageKey, useStorage } from '#app/storage';
import { RecapFan } from '../art';
import { type CurationClip, MAX_RECAP_CLIPS } from '../data';
import { messages } from './messages';

const recapsCurationFtueSeen = createStorageKey('recapsCurationFtueSeen', false);

/** Introduces curation above the filmstrip, until it has been dismissed once. */
export function RecapsCurationFTUE({
  anchorRef,
  clips,
}: {
  anchorRef: AnchorRef;
  clips: readonly CurationClip[];
}) {
  const { formatMessage } = useIntl();
  const { width, height } = useWindowDimensions();
  const { value: isSeen, isHydrated, setValue: setSeen } = useStorage(recapsCurationFtueSeen);
  const dismiss = () => setSeen(true);
  return (
    <FTUEPopover
      show={isHydrated && !isSeen}
      anchorRef={anchorRef}
      placement="top"
      scrim
      graphic={height > width ? <RecapFan clips={clips} height={120} /> : undefined}
      title={formatMessage(messages.introTitle)}
      description={formatMessage(messages.introBody, { max: MAX_RECAP_CLIPS })}
      dismissButton={{ onPress: dismiss, accessibilityLabel: formatMessage(messages.introDismiss) }}
      onRequestClose={dismiss}
      testID="recaps-curation-ftue"
    />
  );
}
