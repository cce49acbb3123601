/*
 * Collects the company's id and passes it to `instance.choose`, from the button as well as from a
 * submit of the form. Typed text is trimmed and lowercased on each change, so the state holds the
 * same form of the id that is sent.
 */
import { useState } from 'react';
import { getLoginText } from '~/core/translation/loginText';
import { Button } from '~/shell/ui/buttons/Button';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { InputText } from '~/shell/ui/inputs/InputText';
import type { StepProps } from './steps';

/** Asks visitors for their company's id. */
export function LoginFormCustomer({ instance }: StepProps) {
  // Keeps an id that was not found, so that people can correct it.
  const [id, setId] = useState(instance.customerId);
  // Typing " Aurora" leaves "aurora" here. An empty id stops at `&&`; the form's `onSubmit` relies
  // on this check, because it doesn't look at the button's disabled state.
  const submit = () => id && instance.choose(id);

  return (
    <form
      aria-labelledby="LoginForm__title"
      onSubmit={(event) => {
        // Without this, the browser would submit the form itself and reload the page.
        event.preventDefault();
        submit();
      }}
    >
      <p className="LoginFormCustomer__text">
        {getLoginText('', 'Informe-empresa')} <br />
        {getLoginText('', 'O-id-da-empresa')}
      </p>
      {instance.failure && <MessageAlert type="danger">{instance.failure}</MessageAlert>}
      <InputText
        id="customerId"
        testId="LoginFormCustomer__CustomerId"
        customClass="LoginFormCustomer__InputCustomerId"
        label={getLoginText('', 'ID-da-Empresa')}
        autoComplete="off"
        value={id}
        onChange={(event) => setId(event.target.value.trim().toLowerCase())}
      />
      <Button
        testId="LoginFormCustomer__Continue"
        customClass="LoginFormCustomer__ButtonCustomerId"
        grow="true"
        disabled={!id}
        clickHandler={submit}
      >
        {getLoginText('', 'Continuar')}
      </Button>
    </form>
  );
}
