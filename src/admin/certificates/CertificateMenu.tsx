/*
 * Shows two cards, each of which opens an editor command through openEditor. The labels are
 * translated here, because the options take finished text and not keys.
 */
import { useTranslate } from '~/core/translation/translate';
import { useEditorRoute } from '~/shell/routes/useEditorRoute';
import { CardButtonGroup } from '~/shell/ui/buttons/CardButtonGroup';

/** Links to the templates, and to the certificates that people have earned. */
export default function CertificateMenu() {
  const t = useTranslate();
  const openEditor = useEditorRoute();
  return (
    <div className="CertificateMenu">
      <CardButtonGroup
        options={[
          {
            icon: 'certificate',
            labelTranslated: t('vyx.admin.CertificateMenu.Manage'),
            onClick: () => openEditor('certificate/all'),
          },
          {
            icon: 'print',
            labelTranslated: t('vyx.admin.CertificateMenu.Print'),
            // CertificatePrint names the same command for its list and its filters, so the two
            // must stay equal.
            onClick: () => openEditor('certificate/print'),
          },
        ]}
      />
    </div>
  );
}
