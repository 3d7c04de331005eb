/*
 * Opens a skin campaign's transparency sheet and renders it. A press copies the current disclosure
 * and advertiser into state and makes the sheet visible; the component then draws the wizard from
 * such a copy. Content and visibility are separate states, so closing changes only the latter.
 */
import { useCallback, useState } from 'react';
import { useIntl } from 'react-intl';
import { useTheme } from '#app/components';
import { useKeyedState, useViewerVisit } from '#app/platform';
import { type Track, withoutMissing } from '#app/telemetry';
import { DsaWizard } from '../transparency';
import {
  buildChannelSkinsDsaClickProps,
  buildChannelSkinsDsaWizardInput,
  type ChannelSkinsDisclosure,
} from './disclosure';

/**
 * What was on offer at the moment of the press. Later changes to the hook's arguments don't alter
 * it.
 */
interface OpenedDisclosure {
  disclosure: ChannelSkinsDisclosure;
  advertiserName?: string;
}

/** The state of a campaign's transparency sheet. `opened` outlives the close, for the exit animation. */
export function useChannelSkinsDsaSheet(
  disclosure: ChannelSkinsDisclosure | null | undefined,
  advertiserName: string | undefined,
  channel: string,
  track: Track,
) {
  const [opened, setOpened] = useState<OpenedDisclosure | null>(null);
  // Another channel or viewer closes it, like every sheet of the theatre.
  const [visible, setVisible] = useKeyedState([channel, useViewerVisit()], false);
  const onPressDSA = useCallback(() => {
    // Without a disclosure a press does nothing: no event, and no change to the sheet.
    if (!disclosure) return;
    // Only the programmatic flavor is reported, since the click properties are read from ad data.
    if (disclosure.flavor === 'adsp')
      track('ad_dsa_click', buildChannelSkinsDsaClickProps(disclosure, channel));
    setOpened({ disclosure, advertiserName });
    setVisible(true);
  }, [disclosure, advertiserName, channel, track, setVisible]);
  const onClose = useCallback(() => setVisible(false), [setVisible]);
  return { opened, visible, onPressDSA, onClose };
}

interface ChannelSkinsDsaSheetProps extends OpenedDisclosure {
  visible: boolean;
  onClose(): void;
  track: Track;
  channelName: string;
}

/**
 * `sheet` carries the remaining props, including `advertiserName`, unchanged to the wizard.
 */
export function ChannelSkinsDsaSheet({ disclosure, channelName, ...sheet }: ChannelSkinsDsaSheetProps) {
  // An empty channel name counts as missing.
  const clientInput = withoutMissing({
    locale: useIntl().locale,
    theme: useTheme().appearance,
    deviceType: 'android',
    ttMedium: 'channel_videos',
    channel: channelName || undefined,
  });
  return (
    <DsaWizard
      {...sheet}
      {...buildChannelSkinsDsaWizardInput(disclosure)}
      clientInput={clientInput}
      testID="channel-skins-dsa-sheet"
    />
  );
}
