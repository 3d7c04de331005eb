import { lazyComponent, useOpenedOnce } from '#app/components';
import type { NimboTrayProps } from '../tray';

const Sheet = lazyComponent(async () => (await import('../tray')).NimboTraySheet);

/** The tray that sells Nimbo. Its code loads when it first opens. */
export const NimboTray = (props: NimboTrayProps) => useOpenedOnce(props.visible) && <Sheet {...props} />;
