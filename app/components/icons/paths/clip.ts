/**
 * The five shapes inside the frame become holes under even-odd filling.
 */
export const CLIP = [
  'M2 5a2 2 0 0 1 2-2h16a2 2 0 0 1 2 2v14a2 2 0 0 1-2 2H4a2 2 0 0 1-2-2zm18 0h-1l-1 3h2zm0 5H4v9h16zM4 8h2l1-3H4zm4 0h3l1-3H9zm5 0h3l1-3h-3z',
];
