import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { SourceIconReport } from '#web/core-ui/icons';
import { DropDownMenuItem, type DropDownMenuItemProps } from '#web/core-ui/menus';
import {
  formatMessage,
  isEUCountry,
  promptSignIn,
  showModal,
  useLoginByUserId,
  usePageStore,
} from '#web/platform';
import { DSAPreloginModal, ReportUserModal } from './dialogs';
import { REPORT_MENU_ITEM_QUERY } from './operations';
import type { ReportDialogProps } from './report-wizard';
import type { ReportContext } from './subject';

const OWNER = { _: 'ReportMenuItem' };

interface ReportMenuItemProps extends Pick<DropDownMenuItemProps, 'onClick'> {
  /** The channel or user to report. */
  channelID: string;
  channelLogin?: string;
  reportContext?: Partial<ReportContext>;
  onModalClose?(): void;
  hideIcon?: boolean;
  labelOverride?: string;
}

const login = () => promptSignIn('ReportChannel');
const showReportUserModal = (props: ReportDialogProps) => showModal(ReportUserModal, props);

function reportLabel(channelLogin: string, contentType: string | undefined): string {
  if (contentType === 'CHAT_REPORT') return formatMessage('Report message', OWNER);
  return channelLogin
    ? formatMessage('Report {channelLogin}', { channelLogin }, OWNER)
    : formatMessage('Report', OWNER);
}

/** The menu entry that starts a report. Outside the EU a signed-out viewer is asked to log in first. */
export function ReportMenuItem(props: ReportMenuItemProps) {
  const { channelID, reportContext: givenContext, onModalClose, onClick, hideIcon, labelOverride } = props;
  const isSignedIn = usePageStore((state) => state.currentUser !== null);
  const { data } = useQuery(REPORT_MENU_ITEM_QUERY, {
    variables: { channelID },
    fetchPolicy: 'network-only',
  });
  const channelLogin = useLoginByUserId(channelID) ?? props.channelLogin ?? '';
  const isLivestreaming = Boolean(data?.user?.stream?.createdAt);
  const reportContext = useMemo(
    () => ({ isLivestreaming, ...givenContext, targetUserID: channelID }),
    [isLivestreaming, givenContext, channelID],
  );

  function startReport() {
    const dialog = { onClose: onModalClose, reportContext };
    if (isSignedIn) showReportUserModal(dialog);
    else if (!isEUCountry(data?.requestInfo?.countryCode)) login();
    else
      showModal(DSAPreloginModal, {
        ...dialog,
        login,
        showReportUserModal,
        canSkipLogin: true,
        channelLogin,
      });
  }

  const label = labelOverride ?? reportLabel(channelLogin, givenContext?.contentType);
  return (
    <DropDownMenuItem
      label={label}
      aria-label={label}
      figure={hideIcon ? undefined : { icon: SourceIconReport }}
      data-a-target="report-button-report-button"
      onClick={(event) => {
        startReport();
        onClick?.(event);
      }}
    />
  );
}
