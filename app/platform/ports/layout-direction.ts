import { createPort } from '../port';

/** Read at each drawing: the viewer may change the language while the app runs. */
export const isRightToLeft = createPort<boolean>(() => false);
