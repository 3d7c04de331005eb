import type { WorldUser } from '../../world';

export const ORLA_BIO =
  'Racing, apples and very long evenings. New here? Say hi, nobody bites. League races on Tuesdays, viewer karts on Fridays, and a cider review whenever I finish last.';

const LINKS: Record<string, { name?: string; title?: string; url: string }[]> = {
  orla: [
    { name: 'orvane', title: 'Pit wall', url: 'https://orvane.example/orla' },
    { title: 'Race calendar', url: 'https://orchard-cup.example/calendar' },
    { name: 'email', title: 'Write to me', url: 'https://orla.example/contact' },
    // No web address, so the app leaves it out.
    { title: 'Call the garage', url: 'tel:5550100' },
  ],
  pax: [{ title: 'Puzzle of the day', url: 'https://pax.example/puzzles' }],
  mabel: [{ url: 'https://mabel.example' }],
};

export const socialMediasOf = (channel: WorldUser) =>
  (LINKS[channel.login] ?? []).map((link, index) => ({ id: `${channel.id}-link-${index + 1}`, ...link }));
