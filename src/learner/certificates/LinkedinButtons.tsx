/*
 * Offers two buttons that open a page of the professional network with a certificate's data in the
 * query. Both wrap `LinkedinButton`, which has the certificate's picture made, hands the resulting
 * record and picture address to `pageOf`, and opens the address that `linkedinPage` builds.
 * Sharing sends only the picture's address, while adding to a profile sends the fields from
 * `profileEntry`. Neither button appears where the configuration has no `linkedin` entry.
 */
import { useState } from 'react';
import { openWhenKnown } from '~/core/addresses/addresses';
import { makeCertificateFile } from '~/core/certificates/certificateActions';
import {
  type CertificateSource,
  certificateAddress,
  type UserCertificateDetail,
} from '~/core/certificates/userCertificates';
import { appConfig } from '~/core/config';
import { useAppDispatch } from '~/core/store/store';
import { readDate } from '~/core/time/dates';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';

interface LinkedinButtonProps extends CertificateSource {
  block: 'LinkedinShareButton' | 'LinkedinAddToProfileButton';
  /** Keys of the button's text, and of its text while it is working. */
  label: string;
  busyLabel: string;
  /**
   * Path and query of the page to open in the professional network. `picture` is the address of the
   * certificate's picture.
   */
  pageOf: (record: UserCertificateDetail, picture: string) => [path: string, query: Record<string, string>];
}

/**
 * `URLSearchParams` escapes the values, so callers pass them raw: a `url` of 'a b&c' becomes
 * `?url=a+b%26c`. Needs the `linkedin` entry of the configuration, which `LinkedinButton` checks
 * before it renders.
 */
export const linkedinPage = (path: string, query: Record<string, string>) =>
  `${appConfig().linkedin?.url}${path}?${new URLSearchParams(query)}`;

/** Path of the professional network's page on which people share a certificate's picture. */
export const SHARE_PAGE = '/sharing/share-offsite/';

/** Opens a page of the professional network with the certificate's data. */
function LinkedinButton({ block, label, busyLabel, pageOf, entityTypeId, entityId }: LinkedinButtonProps) {
  const dispatch = useAppDispatch();
  const t = useTranslate();
  const [isBusy, setIsBusy] = useState(false);
  // Stands after the hooks, because React needs the same hooks to run in each render.
  if (!appConfig().linkedin) return null;

  // Passed to `openWhenKnown` as a function, since the address is known only once the picture has
  // been made. Resolves with undefined if no file was made.
  async function findPage() {
    const made = await dispatch(makeCertificateFile({ entityTypeId, entityId }, 'image'));
    if (!made) return;
    return linkedinPage(...pageOf(made.record, made.address));
  }

  async function open() {
    setIsBusy(true);
    // The error is caught here so that the next line runs after a failure too and the button can
    // be used again.
    await openWhenKnown(findPage).catch((error: unknown) => console.error(error));
    setIsBusy(false);
  }

  return (
    <div className={isBusy ? `${block}--loading` : block}>
      <Button look="outlined" size="small" icon={['fab', 'linkedin']} disabled={isBusy} clickHandler={open}>
        {t(isBusy ? busyLabel : label)}
      </Button>
    </div>
  );
}

export const LinkedinShareButton = (source: CertificateSource) => (
  <LinkedinButton
    {...source}
    block="LinkedinShareButton"
    label="vyx.admin.LinkedinShareButton.Share"
    busyLabel="vyx.admin.LinkedinShareButton.Loading"
    pageOf={(_, url) => [SHARE_PAGE, { url }]}
  />
);

/**
 * For a `source_id` of 'AT' the name is the activity's certificate title, otherwise the
 * certificate's own title. The fallbacks to '' matter because `URLSearchParams` would write a
 * missing value as the word 'undefined'.
 */
function profileEntry(record: UserCertificateDetail): Record<string, string> {
  const { source_id, activity, certificate, issue_date, user_certificate_guid } = record;
  // `getMonth` counts from 0, so a date in March gives 2 and is sent as '3'.
  const issued = readDate(issue_date);
  return {
    startTask: 'CERTIFICATION_NAME',
    name: (source_id === 'AT' ? activity?.certificate_title : certificate?.title) ?? '',
    organizationId: appConfig().linkedin?.organizationId ?? '',
    issueYear: String(issued.getFullYear()),
    issueMonth: String(issued.getMonth() + 1),
    certId: user_certificate_guid,
    certUrl: certificateAddress(user_certificate_guid),
  };
}

export const LinkedinAddToProfileButton = (source: CertificateSource) => (
  <LinkedinButton
    {...source}
    block="LinkedinAddToProfileButton"
    label="vyx.admin.LinkedinAddToProfileButton.AddToProfile"
    busyLabel="vyx.admin.LinkedinAddToProfileButton.Loading"
    pageOf={(record) => ['/profile/add', profileEntry(record)]}
  />
);
