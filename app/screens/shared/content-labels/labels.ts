import { defineMessages } from '#app/components';

export interface ContentLabel {
  id: string;
  localizedName?: string | null;
}

/** The texts that the disclosure tags and their sheets share. */
export const labelMessages = defineMessages({
  certainAudiences: { id: 'Ui4zn4', defaultMessage: 'Intended for certain audiences' },
  paidPromotion: { id: 'Ozzl7v', defaultMessage: 'Includes Paid Promotion' },
});

/** The labels' names, without the empty ones. */
export const labelNames = (labels: readonly ContentLabel[] | null | undefined): string[] =>
  (labels ?? []).flatMap(({ localizedName }) => localizedName || []);
