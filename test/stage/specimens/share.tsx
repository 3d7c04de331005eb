/*
 * Opens a share sheet whose Save button reports a simulated download. Pressing it records the
 * owner and raises the epoch; the button receives both together with a subscribe function that
 * feeds it fractions from a timer.
 */
import { useRef, useState } from 'react';
import { Button, IconClip, IconLink, IconPopout, Layout } from '#app/components';
import { ShareSheet, ShareSheetActionButton } from '#app/components/share';
import { clock, noop } from '#app/platform';
import type { Specimens } from '../specimen';

const STEPS = 30;

/** A download that takes three seconds. */
function subscribe(listener: (fraction: number) => void) {
  // Each subscription counts for itself: 30 steps of 100 ms, reporting 1/30 first and exactly 1
  // last, after which no timer is set.
  let step = 0;
  let timer = clock().setTimeout(function tick() {
    listener(++step / STEPS);
    if (step < STEPS) timer = clock().setTimeout(tick, 100);
  }, 100);
  // The variable is reassigned on each tick, so this clears the timer now pending rather than the
  // first one.
  return { remove: () => clock().clearTimeout(timer) };
}

function ShareWithProgress() {
  const [show, setShow] = useState(false);
  const [epoch, setEpoch] = useState(0);
  const ownerRef = useRef<string | null>(null);
  // The owner is written before the epoch changes. Writing a ref causes no render; the new epoch
  // does, and by then the ref already names this download.
  const download = () => {
    ownerRef.current = 'download';
    setEpoch(epoch + 1);
  };
  return (
    <Layout padding="s0100">
      <Button onPress={() => setShow(true)}>Share with a progress ring</Button>
      <ShareSheet
        show={show}
        onClose={() => setShow(false)}
        title="Share Clip"
        actions={
          <>
            <ShareSheetActionButton icon={IconLink} label="Copy Link" onPress={noop} />
            <ShareSheetActionButton
              icon={IconClip}
              label="Save"
              onPress={download}
              progress={{ subscribe, ownerRef, owner: 'download', epoch, testID: 'download-progress' }}
            />
            <ShareSheetActionButton icon={IconPopout} label="Export" onPress={noop} disabled />
          </>
        }
      />
    </Layout>
  );
}

export default { ShareSheet: ShareWithProgress } satisfies Specimens;
