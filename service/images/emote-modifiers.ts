/** Each modifier's code and title, how it redraws an emote of 100 by 100, and the path of its 24 by 24 icon. */
export const EMOTE_MODIFIERS = [
  {
    code: 'GR',
    title: 'Greyscale',
    apply: (body: string) =>
      `<filter id="grey"><feColorMatrix type="saturate" values="0"/></filter><g filter="url(#grey)">${body}</g>`,
    icon: 'M12 3a9 9 0 1 0 0 18 9 9 0 0 0 0-18Zm0 2v14a7 7 0 0 1 0-14Z',
  },
  {
    code: 'UP',
    title: 'Upside down',
    apply: (body: string) => `<g transform="rotate(180 50 50)">${body}</g>`,
    icon: 'M8 3l5 6H9v11H7V9H3Zm8 18-5-6h4V4h2v11h4Z',
  },
  {
    code: 'FL',
    title: 'Flattened',
    apply: (body: string) => `<g transform="translate(0 45) scale(1 .55)">${body}</g>`,
    icon: 'M3 11h18v2H3Zm9-2L7 3h10Zm0 6 5 6H7Z',
  },
  {
    code: 'CR',
    title: 'Crowned',
    apply: (body: string) =>
      `${body}<path d="M30 30 26 4l14 11L50 0l10 15L74 4l-4 26Z" fill="#ffd23f" stroke="#8a5a00" stroke-width="2"/>`,
    icon: 'M5 19 3 6l6 5 3-7 3 7 6-5-2 13Z',
  },
];
