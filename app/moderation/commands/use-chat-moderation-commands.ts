import { useApolloClient } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { usePlatformOrNull } from '#app/platform';
import { useShieldModeFeedback } from '../modes';
import { createModerationContext, type ModerationContextOptions } from './context';
import { runModerationCommand } from './dispatch';

type Room = Omit<
  ModerationContextOptions,
  'intl' | 'platform' | 'graphqlClient' | 'onShieldSuccess' | 'onReasonLost'
>;

/** Runs moderation commands. A command keeps the sinks it started with, also after a change of channel. */
export function useChatModerationCommands(room: Room) {
  const intl = useIntl();
  const platform = usePlatformOrNull();
  const graphqlClient = useApolloClient();
  const onShieldSuccess = useShieldModeFeedback();
  return {
    onModeration(command: string, args: string, onReasonLost: () => void): void {
      const context = createModerationContext({
        ...room,
        intl,
        platform,
        graphqlClient,
        onShieldSuccess,
        onReasonLost,
      });
      runModerationCommand(context, command, args);
    },
  };
}
