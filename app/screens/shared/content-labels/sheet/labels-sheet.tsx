import { type IntlShape, useIntl } from 'react-intl';
import {
  Button,
  CoreLink,
  CoreText,
  defineMessages,
  formatUnitList,
  useDeferUntilClosed,
} from '#app/components';
import { CONTENT_PREFERENCES_PATH, openLegalLink } from '#app/host';
import { endpoints } from '#app/platform';
import { type ContentLabel, labelMessages, labelNames } from '../labels';
import { DisclosureSheet } from './disclosure-sheet';

const messages = defineMessages({
  titleWithChannel: {
    id: 'aww9yI',
    defaultMessage: "{channel}''s content is intended for certain audiences",
  },
  mayContain: { id: 'nSkS3W', defaultMessage: 'May contain: {labelList}' },
  manageSettings: { id: 'x+US6T', defaultMessage: 'Manage Content Settings' },
  help: { id: 'ContentLabels.help', defaultMessage: 'Learn about content labels' },
});

const HELP_PATH = '/s/article/how-to-customize-content#ContentDisplayPreferences';

export const formatMayContain = (names: readonly string[], intl: IntlShape): string =>
  intl.formatMessage(messages.mayContain, { labelList: formatUnitList(intl, names) });

interface FeedContentLabelsSheetProps {
  visible: boolean;
  onClose(): void;
  contentLabels: readonly ContentLabel[] | null | undefined;
  channelDisplayName?: string | null;
}

/** Names the content labels of a stream or clip, and leads to the viewer's content settings. */
export function FeedContentLabelsSheet({
  visible,
  onClose,
  contentLabels,
  channelDisplayName: channel,
}: FeedContentLabelsSheetProps) {
  const intl = useIntl();
  const { deferUntilClosed, onClosed } = useDeferUntilClosed({ show: visible, onClose });
  const openPage = (url: string, title: string) => deferUntilClosed(() => openLegalLink(url, title));
  const names = labelNames(contentLabels);
  const settings = intl.formatMessage(messages.manageSettings);
  const help = intl.formatMessage(messages.help);
  return (
    <DisclosureSheet
      visible={visible}
      onClose={onClose}
      onClosed={onClosed}
      title={
        channel
          ? intl.formatMessage(messages.titleWithChannel, { channel })
          : intl.formatMessage(labelMessages.certainAudiences)
      }
      action={
        <Button
          fullWidth
          onPress={() => openPage(endpoints().site + CONTENT_PREFERENCES_PATH, settings)}
          testID="content-labels-sheet-settings"
        >
          {settings}
        </Button>
      }
      testID="content-labels-sheet"
    >
      {names.length > 0 && <CoreText color="alt">{formatMayContain(names, intl)}</CoreText>}
      <CoreText>
        <CoreLink onPress={() => openPage(endpoints().help + HELP_PATH, help)}>{help}</CoreLink>
      </CoreText>
    </DisclosureSheet>
  );
}
