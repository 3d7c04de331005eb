import { createPort } from '../port';

/** Whether the layout is right-to-left. Read it on every render: the language may change at run time. */
export const isRightToLeft = createPort<boolean>(false);
