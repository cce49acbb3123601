/*
 * Shows an alert whose button opens a dialog with advice for a game that is not visible. Whether
 * the dialog is open is the component's own state, so the dialog starts closed whenever the alert
 * is mounted anew.
 */
import { useState } from 'react';
import { openUrl } from '~/core/addresses/addresses';
import { appConfig } from '~/core/config';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';

export function GameHelp() {
  const t = useTranslate();
  const [isOpen, setIsOpen] = useState(false);
  // The address is optional: without it, the advice on firewalls appears without the paragraph
  // that links to the article.
  const { firewallArticleAddress } = appConfig();

  // The dialog exists only while `isOpen` is set: the alert's button sets it, and a click outside
  // the dialog resets it.
  return (
    <>
      <MessageAlert>
        {t('vyx.activ.ludic.notvisible')}{' '}
        <Button look="plain" size="small" clickHandler={() => setIsOpen(true)}>
          {t('vyx.activ.ludic.clickhere')}
        </Button>
      </MessageAlert>
      {isOpen && (
        <Modal small title={t('vyx.activ.ludic.help')} onClickOutside={() => setIsOpen(false)}>
          <div className="LudicIframe__warning">
            <p>{t('vyx.activ.ludic.alternatives')}</p>
            <ul>
              <li>{t('vyx.activ.ludic.otherbrowser')}</li>
              <li>{t('vyx.activ.ludic.privatetab')}</li>
              <li>{t('vyx.activ.ludic.update')}</li>
              <li>
                {t('vyx.activ.ludic.firewall')}
                {firewallArticleAddress && (
                  <p>
                    {t('vyx.activ.ludic.more')}{' '}
                    <Button look="plain" size="small" clickHandler={() => openUrl(firewallArticleAddress)}>
                      {firewallArticleAddress}
                    </Button>
                  </p>
                )}
              </li>
            </ul>
          </div>
        </Modal>
      )}
    </>
  );
}
