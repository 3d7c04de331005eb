/*
 * Draws the date line between the days of a log and decides when two entries share a day.
 */
import { LayoutBox, TextElement } from '#web/core-ui/layout';
import { formatDate } from '#web/platform';

/** Whether two dates fall on one calendar day in local time. */
export const isSameDay = (a: Date, b: Date): boolean =>
  a.getDate() === b.getDate() && a.getMonth() === b.getMonth() && a.getFullYear() === b.getFullYear();

export function DateSeparatorLine({ date }: { date: Date }) {
  // An entry without a timestamp carries an invalid date. `isSameDay` is false for it, since NaN
  // never equals itself, so a separator is requested and must render nothing.
  if (Number.isNaN(date.getTime())) return null;
  const rule = <LayoutBox flexGrow={1} borderTop margin={{ x: 0.5 }} />;
  return (
    <LayoutBox display="flex" alignItems="center" padding={{ y: 1 }}>
      {rule}
      <TextElement color="alt-2" fontSize="font-size-6">
        {formatDate(date)}
      </TextElement>
      {rule}
    </LayoutBox>
  );
}
