/*
 * Shows the channel's Stagemate call and a first-run prompt about it. The callout needs a session
 * ID, and the FTUE wrapper from the prompt hook surrounds it.
 */
import { Callout } from '#web/core-ui/notices';
import { trackStagemateFirstRunAction, useFirstRunPrompt, useStagemateSession } from '#web/features/chat';
import { type SceneChannel, Section, Value } from '../../scene';

export function Stagemate({ channel }: { channel: SceneChannel }) {
  const { sessionID, loading } = useStagemateSession(channel.login, channel.id, true);
  const { FTUE, markAsSeen, seen } = useFirstRunPrompt({ id: 'stagemate-call' });

  // Takes the session ID as an argument because only the markup has checked that it is present. It
  // marks the prompt as seen, then tracks the click.
  function dismiss(stagemateSessionID: string): void {
    markAsSeen();
    trackStagemateFirstRunAction({
      channelID: channel.id,
      stagemateSessionID,
      action: 'dismiss',
      actionDetails: 'close_button',
    });
  }

  return (
    <Section title="Stagemate">
      <Value name="call" value={loading ? 'loading' : (sessionID ?? 'none')} />
      <Value name="prompt seen" value={seen} />
      {sessionID && (
        <FTUE>
          <Callout
            message="Guests have joined this stream."
            closeButton={{ 'aria-label': 'Got it', onClick: () => dismiss(sessionID) }}
          />
        </FTUE>
      )}
    </Section>
  );
}
