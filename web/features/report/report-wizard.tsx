import { ReportFlow } from './report-flow';
import { type ReportContext, subjectOfContext } from './subject';

export interface ReportDialogProps {
  reportContext: ReportContext;
  onClose?(): void;
}

/** The report page's form, for a dialog. A signed-out viewer gets here only by choosing not to log in. */
export default function ReportWizard({ reportContext, onClose }: ReportDialogProps) {
  return <ReportFlow subject={subjectOfContext(reportContext)} canSkipLogin onAskToBlock={onClose} />;
}
