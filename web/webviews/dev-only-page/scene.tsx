import { type ReactNode, useState } from 'react';
import { useSearchParams } from 'react-router';
import { Button } from '#web/core-ui/buttons';
import { Heading, LayoutBox, TextElement } from '#web/core-ui/layout';
import { LoadingSpinner } from '#web/core-ui/motion';
import { FailureNotice } from '#web/features/page-parts';
import { usePendingAction, useUserIdByLogin } from '#web/platform';
import { Caption, Stack } from './specimen';

const DEFAULT_CHANNEL = 'orla';

/** One piece of a scene, under a heading. */
export function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <LayoutBox as="section" aria-label={title}>
      <Stack>
        <Heading>{title}</Heading>
        {children}
      </Stack>
    </LayoutBox>
  );
}

/** A labelled value: a text as it is, anything else as JSON. */
export function Value({ name, value }: { name: string; value: unknown }) {
  return (
    <div>
      <Caption>{name}</Caption>
      <TextElement
        data-value={name}
        fontSize="font-size-7"
        style={{ fontFamily: 'monospace', whiteSpace: 'pre-wrap', overflowWrap: 'anywhere' }}
      >
        {typeof value === 'string' ? value : (JSON.stringify(value, null, 1) ?? 'undefined')}
      </TextElement>
    </div>
  );
}

/** A button that runs an operation, and shows what it returned or threw. */
export function Action({ label, run }: { label: string; run(): unknown }) {
  const [outcome, setOutcome] = useState<unknown>();
  const [runAlone] = usePendingAction();

  async function perform(): Promise<void> {
    try {
      setOutcome(await run());
    } catch (error) {
      setOutcome(String(error));
    }
  }

  return (
    <LayoutBox fullWidth={outcome !== undefined}>
      <Button variant="secondary" onClick={() => runAlone(perform)}>
        {label}
      </Button>
      {outcome !== undefined && (
        <LayoutBox margin={{ top: 0.5 }}>
          <Value name={label} value={outcome} />
        </LayoutBox>
      )}
    </LayoutBox>
  );
}

export interface SceneChannel {
  id: string;
  login: string;
}

/** Looks up the channel that the query's `channel` names, and renders its children once the channel is known. */
export function WithChannel({ children }: { children(channel: SceneChannel): ReactNode }) {
  const [query] = useSearchParams();
  const login = query.get('channel') ?? DEFAULT_CHANNEL;
  const { id, loading, error } = useUserIdByLogin(login);
  if (id) return children({ id, login });
  if (loading) return <LoadingSpinner />;
  if (error) return <FailureNotice text={`The channel "${login}" didn't load. Reload to try again.`} />;
  return <TextElement>There is no channel "{login}".</TextElement>;
}
