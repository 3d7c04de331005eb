import { memo, useMemo } from 'react';
import { useIntl } from 'react-intl';
import {
  buildLocalizedHighlightRegistry,
  selectIsFrontHighlightExpanded,
  useHighlightSelector,
} from '#app/community/highlights';
import { HighlightStack, type HighlightStackProps } from '#app/community/highlights/stack';
import { useColumnChatExpandedRequest } from '../layout';
import { HIGHLIGHT_KINDS } from './kinds';

const REGISTRATIONS = HIGHLIGHT_KINDS.map(({ registration }) => registration);

/** Widens the landscape chat column while the front card is expanded. */
function RequestColumnExpandForHighlight(): null {
  useColumnChatExpandedRequest('highlight-expanded', useHighlightSelector(selectIsFrontHighlightExpanded));
  return null;
}

interface ColumnHighlightStackProps extends Omit<HighlightStackProps, 'registry' | 'channelID'> {
  channelId: string;
}

/** The stack with every kind of the theatre. */
export const ColumnHighlightStack = memo(function ColumnHighlightStack({
  channelId,
  ...props
}: ColumnHighlightStackProps) {
  const intl = useIntl();
  const registry = useMemo(() => buildLocalizedHighlightRegistry(REGISTRATIONS, intl), [intl]);
  return (
    <>
      <RequestColumnExpandForHighlight />
      <HighlightStack {...props} registry={registry} channelID={channelId} />
    </>
  );
});
