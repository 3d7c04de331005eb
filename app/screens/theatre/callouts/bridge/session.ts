import { useEffect } from 'react';
import { acquireCalloutQueue, disposeCalloutQueueIfReleasable, releaseCalloutQueue } from '#app/callouts';
import { lifecycle } from '#app/platform';
import { pictureInPicture } from '#app/player';
import { useChannel } from '#app/theatre-session';

let isListening = false;

const disposeUnlessInPictureInPicture = () =>
  disposeCalloutQueueIfReleasable(pictureInPicture.getState() !== 'inactive');

/** Subscribes once and for good: the listeners empty the queue after its theatre has closed. */
function listenOnce(): void {
  if (isListening) return;
  isListening = true;
  pictureInPicture.subscribe((state) => disposeCalloutQueueIfReleasable(state !== 'inactive'));
  lifecycle().subscribe((state) => {
    if (state === 'active') disposeUnlessInPictureInPicture();
  });
}

/** Holds the queue while mounted. Unmounting empties it, unless the video goes on in picture-in-picture. */
export function useCalloutQueueSession(): void {
  useEffect(() => {
    listenOnce();
    acquireCalloutQueue();
    return () => {
      releaseCalloutQueue();
      disposeUnlessInPictureInPicture();
    };
  }, []);
}

/** Whose callouts the queue holds. Includes the viewer, so that nobody sees the previous viewer's notices. */
export function useCalloutChannelKey(): string {
  const { login, viewer } = useChannel();
  return `${login.toLowerCase()}:${viewer.id ?? ''}`;
}
