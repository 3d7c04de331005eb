import { useIntl } from 'react-intl';
import { CoreLink, CoreText, defineMessages } from '#app/components';

const messages = defineMessages({
  plain: { id: 'DropsPanel.subtitle', defaultMessage: 'Get rewards while {channelName} is live' },
  inGame: {
    id: 'DropsPanel.subtitleInGame',
    defaultMessage: 'Get rewards while {channelName} is live in {gameName}',
  },
  withTerms: {
    id: 'DropsPanel.subtitleWithTerms',
    defaultMessage:
      'Get rewards while {channelName} is live. <terms>Terms apply</terms> for Creator Badge Drops.',
  },
  inGameWithTerms: {
    id: 'DropsPanel.subtitleInGameWithTerms',
    defaultMessage:
      'Get rewards while {channelName} is live in {gameName}. <terms>Terms apply</terms> for Creator Badge Drops.',
  },
});

interface SubtitleProps {
  channelName: string;
  gameName: string | undefined;
  hasCreatorBadges: boolean;
  onOpenTerms(): void;
}

export function Subtitle({ channelName, gameName, hasCreatorBadges, onOpenTerms }: SubtitleProps) {
  const { formatMessage } = useIntl();
  const [plain, inGame] = hasCreatorBadges
    ? [messages.withTerms, messages.inGameWithTerms]
    : [messages.plain, messages.inGame];
  return (
    <CoreText color="alt-2" testID="drops-panel-subtitle">
      {formatMessage(gameName ? inGame : plain, {
        channelName,
        gameName,
        terms: (chunks) => (
          <CoreLink key="terms" onPress={() => onOpenTerms()}>
            {chunks.join('')}
          </CoreLink>
        ),
      })}
    </CoreText>
  );
}
