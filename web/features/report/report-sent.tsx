import type { ReportTarget } from './operations';

export const ReportSent = ({ target }: { target: ReportTarget }) => target.name;
