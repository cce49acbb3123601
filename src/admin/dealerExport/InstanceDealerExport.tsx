/*
 * Frames a results page for the chosen dealer group and opens a PDF page with the same query. The
 * one piece of state, `dealer`, controls both: until a choice is made, the button is disabled and
 * no frame is loaded.
 */
import { useState } from 'react';
import { openUrl } from '~/core/addresses/addresses';
import { appConfig } from '~/core/config';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Select } from '~/shell/ui/inputs/Select';
import { OnceOnline } from '~/shell/ui/media/OnceOnline';
import './InstanceDealerExport.css';

/**
 * Shows the results of one group of dealers, for the company Marelto only, and offers them as a PDF. The page
 * with the results comes from the older back office.
 */
export default function InstanceDealerExport() {
  const t = useTranslate();
  // Undefined means that nothing has been chosen yet. Going back to the blank option gives an
  // empty string, which counts as a choice and loads the page with an empty name.
  const [dealer, setDealer] = useState<string>();
  const { application, dealerExport } = appConfig();
  // Without this configuration, the select offers just the blank option.
  const { dealers = [], rodadaPresencialId = '', rodadaProvaoId = '' } = dealerExport ?? {};
  // The name is encoded because a character such as "&" would end the parameter: "A & B" becomes
  // "A%20%26%20B".
  const query = `customerid=marelto&rodadaPresencialId=${rodadaPresencialId}&rodadaProvaoId=${rodadaProvaoId}&conglomeradoName=${encodeURIComponent(dealer ?? '')}`;
  const addressOf = (page: string) => `${application.BASE_APP_URL}${page}/Default.aspx?${query}`;

  return (
    <div className="InstanceDealerExport">
      <div className="InstanceDealerExport__tools">
        <Select
          id="co"
          size="medium"
          label={t('vyx.admin.dealerExport.Dealer')}
          options={['', ...dealers].map((name) => ({ value: name, label: name }))}
          value={dealer ?? ''}
          onChange={({ target }) => setDealer(target.value)}
        />
        <Button
          size="small"
          icon="folder-open"
          disabled={dealer === undefined}
          clickHandler={() => openUrl(addressOf('/createPdf/htmltopdf'))}
        >
          {t('vyx.admin.dealerExport.SaveAsPdf')}
        </Button>
      </div>
      {dealer !== undefined && (
        <OnceOnline>
          <iframe
            id="export_iframe"
            title="IframeExport"
            src={addressOf('/adm/exportData/exportDataMarelto')}
          />
        </OnceOnline>
      )}
    </div>
  );
}
