import { useEffect } from 'react';
import { bindHostModule } from '#app/host';

/** Reference-counted: the screen may sleep once every `acquire` has had its `release`. */
export const keepAwake = bindHostModule({
  name: 'VexoraKeepAwake',
  methods: { acquire: 'nothing', release: 'nothing' },
  substitute: { acquire() {}, release() {} },
});

export function useKeepAwakeWhilePlaying(
  active: boolean,
  controller: Pick<typeof keepAwake, 'acquire' | 'release'> = keepAwake,
): void {
  useEffect(() => {
    if (!active) return;
    controller.acquire();
    return () => controller.release();
  }, [active, controller]);
}
