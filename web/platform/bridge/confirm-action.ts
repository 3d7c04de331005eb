import { useCallback, useRef } from 'react';
import * as v from 'valibot';
import { createPortalEventHook } from './event-hook';
import { isInNativeApp } from './host-platform';
import { type ConfirmOptions, sendConfirmAction } from './senders';

const useUserConfirmAction = createPortalEventHook(
  'user-confirm-action',
  v.object({ confirmed: v.boolean(), portalsEventHookActionType: v.optional(v.string()) }),
);

/** Returns a function that has the app ask the viewer before `action` runs. Outside the app it runs at once. */
export function useConfirmAction(): (action: () => void, options?: ConfirmOptions) => void {
  const pending = useRef<{ action?: () => void; type?: string }>({});

  useUserConfirmAction(
    useCallback(({ confirmed, portalsEventHookActionType }) => {
      const { action, type } = pending.current;
      if (type && type !== portalsEventHookActionType) return;
      pending.current = { type };
      if (confirmed) action?.();
    }, []),
  );

  return useCallback((action, options) => {
    if (!isInNativeApp()) return action();
    pending.current = { action, type: options?.portalsEventHookActionType };
    sendConfirmAction(options);
  }, []);
}
