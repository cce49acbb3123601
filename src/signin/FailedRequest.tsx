import { getLoginText } from '~/core/translation/loginText';
import { Button } from '~/shell/ui/buttons/Button';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';

/** An error message with a button to try again. */
export const FailedRequest = ({ message, loadAgain }: { message: string; loadAgain: () => void }) => (
  <>
    <MessageAlert type="danger">{message}</MessageAlert>
    <Button look="outlined" clickHandler={loadAgain}>
      {getLoginText('', 'Tentar-de-novo')}
    </Button>
  </>
);
