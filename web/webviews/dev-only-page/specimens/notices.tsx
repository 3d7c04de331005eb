/*
 * Shows snackbars, notifications, callouts and progress bars in their variants. Snackbars go to
 * the shared snackbarQueue and aren't rendered by the specimen, while the rest render in place.
 * Closing is up to the caller: the notification and callout specimens note locally what was closed
 * and stop rendering it until they mount again.
 */
import { useState } from 'react';
import { noop } from '#app/platform';
import { Button } from '#web/core-ui/buttons';
import { SourceIconGift } from '#web/core-ui/icons';
import {
  Callout,
  InFeatureNotification,
  NotificationActions,
  NotificationMessage,
  ProgressBarComponent,
  SnackbarItem,
  type SnackbarItemProps,
  SnackbarType,
  snackbarQueue,
} from '#web/core-ui/notices';
import { Caption, Row, type Specimens, Stack } from '../specimen';

/**
 * Record makes the compiler ask for an entry when SnackbarType gains a value.
 */
const SNACKBARS: Record<SnackbarType, Pick<SnackbarItemProps, 'message' | 'buttonProps'>> = {
  info: { message: 'Clip moved to the trash', buttonProps: { children: 'Undo', onClick: noop } },
  success: { message: 'Saved' },
  warning: { message: 'Your connection is slow, so the upload may take a few minutes' },
  error: { message: 'The clip could not be saved', buttonProps: { children: 'Try again', onClick: noop } },
};

/**
 * The type doubles as the id, so two snackbars of one type in the queue share an id.
 */
const showSnackbar = (type: SnackbarType) =>
  snackbarQueue.addSnackbarToQueue(
    <SnackbarItem
      {...SNACKBARS[type]}
      id={type}
      type={type}
      duration={4000}
      showProgressBar
      shouldDismissOnClick
    />,
  );

function Notifications() {
  // Belongs to the warning alone; the other three get no close button.
  const [isClosed, setIsClosed] = useState(false);
  return (
    <Stack>
      <InFeatureNotification
        type="error"
        message={{ title: 'Payment declined', description: 'Your bank refused the card.' }}
        actions={{ primaryButton: { children: 'Try again' }, secondaryButton: { children: 'Not now' } }}
      />
      {!isClosed && (
        <InFeatureNotification
          type="warning"
          message={{
            title: 'Slow mode is on',
            description: 'One message every 30 seconds.',
            link: { children: 'Why?' },
          }}
          closeButton={{ 'aria-label': 'Dismiss', onClick: () => setIsClosed(true) }}
        />
      )}
      <InFeatureNotification
        type="success"
        message={{ title: 'Clip published', link: { children: 'Watch' } }}
      />
      <InFeatureNotification type="info" message={{ description: 'Changes show after a minute.' }} />
    </Stack>
  );
}

function Callouts() {
  const [closed, setClosed] = useState<string[]>([]);
  const figure = <SourceIconGift size={32} aria-hidden />;
  const graphicProps = { src: '/images/preview/orla.svg' };
  // Here as const keeps accent and column from widening to string when the props are spread into
  // Callout.
  const variants = {
    row: { figure },
    accent: { figure, background: 'accent' },
    rowGraphic: { graphicProps },
    columnGraphic: { graphicProps, orientation: 'column' },
  } as const;
  // The variant name is both the key and the mark for closed, so closing rowGraphic drops that
  // callout and leaves the others as they were.
  return Object.entries(variants)
    .filter(([name]) => !closed.includes(name))
    .map(([name, props]) => (
      <Callout
        key={name}
        {...props}
        message={
          <NotificationMessage
            title="A gift for you"
            description="Orla sent you a month."
            descriptionColor="base"
          />
        }
        actions={
          <NotificationActions
            primaryButton={{ children: 'Thank her' }}
            secondaryButton={{ children: 'Later' }}
          />
        }
        closeButton={{ onClick: () => setClosed([...closed, name]) }}
      />
    ));
}

function ProgressBars() {
  // Key of the last bar: a new number remounts it, since unpausing a finished animation doesn't
  // replay it.
  const [run, setRun] = useState(0);
  const [state, setState] = useState<'running' | 'paused' | 'ended'>('paused');
  // From paused, a press gives running, and the next one pauses again. After the end, a press also
  // raises run, say from 0 to 1; React applies both updates in one render, so the fresh bar starts
  // unpaused.
  function advance() {
    if (state === 'ended') setRun(run + 1);
    setState(state === 'running' ? 'paused' : 'running');
  }
  return (
    <Stack>
      <ProgressBarComponent value={40} />
      <ProgressBarComponent value={65} status="caution" size="sm" />
      <ProgressBarComponent value={85} status="error" size="xs" mask={false} />
      <ProgressBarComponent
        key={run}
        aria-label="Time left"
        status="success"
        animationDirection="down"
        animationDuration={3}
        paused={state === 'paused'}
        onAnimationEnd={() => setState('ended')}
      />
      <Row>
        <Button variant="secondary" onClick={advance}>
          {state === 'running' ? 'Pause' : 'Run'}
        </Button>
        <Caption>{state}</Caption>
      </Row>
    </Stack>
  );
}

export default {
  SnackbarItem: () => (
    <Row>
      {Object.values(SnackbarType).map((type) => (
        <Button key={type} variant="secondary" onClick={() => showSnackbar(type)}>
          {type}
        </Button>
      ))}
    </Row>
  ),
  InFeatureNotification: Notifications,
  Callout: Callouts,
  ProgressBarComponent: ProgressBars,
} satisfies Specimens;
