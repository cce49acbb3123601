import { useNavigate } from 'react-router';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { useAnswer } from '~/core/useAnswer';
import { Button } from '~/shell/ui/Button';
import { MessageAlert } from '~/shell/ui/MessageAlert';
import { isSetupDue } from './isSetupDue';

/** Leads to the setup of a company that has no environment yet, for those who came without the link to it. */
export function SetupOffer() {
  const t = useTranslate();
  const navigate = useNavigate();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const { answer: isDue } = useAnswer(isSetupDue(), `${customerId} ${userId}`);
  if (!isDue) return null;
  return (
    <div className="Home__NewProfileV2__MessageAlert">
      <MessageAlert className="Home__NewProfileV2__Message">
        {t('vyx.admin.TrialStart.NothingYet')}
        <Button size="2" clickHandler={() => navigate('/start')}>
          {t('vyx.admin.TrialStart.Offer')}
        </Button>
      </MessageAlert>
    </div>
  );
}
