/*
 * Lists the playback speeds as selectable rows and reports the pressed one to the parent. It holds
 * no state: the selected row follows from the playbackRate that the parent passes back.
 */
import { useIntl } from 'react-intl';
import { defineMessages, SelectableSettingsListItem } from '#app/components';
import { PLAYBACK_SPEEDS } from '../../dvr';
import { Section } from './layout';

const messages = defineMessages({
  header: { id: '6Vp2CN', defaultMessage: 'PLAYBACK SPEED' },
  // The usual speed.
  normal: { id: 'aBF0Q4', defaultMessage: 'Normal' },
  rate: { id: 'fI8H1V', defaultMessage: '{rate}x' },
});

interface CorvaleVodSettingsSectionsProps {
  playbackRate: number;
  onSelectPlaybackRate(rate: number): void;
  /**
   * Left out, this falls back to PLAYBACK_SPEEDS.
   */
  rates?: readonly number[];
}

/** The speed section of a past broadcast's settings. */
export function CorvaleVodSettingsSections(props: CorvaleVodSettingsSectionsProps) {
  const { playbackRate, onSelectPlaybackRate, rates = PLAYBACK_SPEEDS } = props;
  const { formatMessage, formatNumber } = useIntl();
  // The rate 1 reads "Normal"; 1.5 reads "1.5x" in English, with the decimal mark of the viewer's
  // locale. Selection is an exact comparison, so a playbackRate outside the list selects no row.
  return (
    <Section header={formatMessage(messages.header)} cardTestID="corvale-vod-settings-sections">
      {rates.map((rate) => (
        <SelectableSettingsListItem
          key={rate}
          title={formatMessage(rate === 1 ? messages.normal : messages.rate, { rate: formatNumber(rate) })}
          selected={rate === playbackRate}
          onPress={() => onSelectPlaybackRate(rate)}
          testID={`corvale-vod-speed-${rate}`}
        />
      ))}
    </Section>
  );
}
