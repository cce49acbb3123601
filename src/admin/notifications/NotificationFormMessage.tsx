/*
 * Edits the title and text of a message in the language chosen with the buttons. The fields write
 * directly into that language's entry in the form value `languages`, so switching languages loses
 * nothing already typed. The kind of message decides the layout: an e-mail gets a rich text editor
 * with variables and a picture, a notification gets plain fields beside a preview. The watched
 * texts feed that preview while the administrator types.
 */
import { useState } from 'react';
import { useFormContext, useWatch } from 'react-hook-form';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { ButtonGroup } from '~/shell/ui/buttons/ButtonGroup';
import { Help } from '~/shell/ui/dialogs/Help';
import { FormEngineField } from '../kit/form/FormEngineField';
import { EmailPicture } from './EmailPicture';
import { EmailVariables } from './EmailVariables';
import { LANGUAGES, type MessageValues } from './messageValues';
import './NotificationForm.css';
import { NotificationFormMessageMobile } from './NotificationFormMessageMobile';

/**
 * The names in these four elements are relative to a language entry. The full form path is given
 * where the field is drawn.
 */
const SUBJECT = {
  type: 'InputText',
  name: 'title',
  label: 'vyx.admin.notificattionFormMessage.subject',
} as const;
const BODY = {
  type: 'RichText',
  name: 'message',
  label: 'vyx.admin.notificattionFormMessage.richMessage',
  height: 400,
} as const;
const TITLE = {
  type: 'InputText',
  name: 'title',
  label: 'vyx.admin.notificattionFormMessage.notificationTitle',
} as const;
const TEXT = {
  type: 'TextArea',
  name: 'message',
  label: 'vyx.admin.notificattionFormMessage.notificationText',
  rows: 2,
  maxLength: 1500,
} as const;

/** The texts of a message, one language at a time. */
export function NotificationFormMessage() {
  const t = useTranslate();
  const { getValues } = useFormContext<MessageValues>();
  const kind = useWatch<MessageValues, 'typeMessage'>({ name: 'typeMessage' });
  const texts = useWatch<MessageValues, 'languages'>({ name: 'languages' });
  // Kept outside the form values, so changing the language on view does not count as an edit.
  const [language, setLanguage] = useState('pt-BR');
  // Looked up by id because stored texts can come in any order. If `pt-BR` is fourth, `place` is 3
  // and the title is written to `languages.3.title`. The form must hold an entry for each language
  // offered, since a missing one gives -1 and a path that matches no entry.
  const place = texts.findIndex(({ language_id }) => language_id === language);
  // For the preview only; the fields read their values through their paths.
  const { title = '', message = '' } = texts[place] ?? {};
  const within = `languages.${place}`;
  // React keys for each language keep text typed in one language from showing in another.
  const keyOf = (name: string) => `${kind} ${language} ${name}`;
  const isEmail = kind === 'email';

  // `activeButton` is the index plus one, so the first language gives 1 and an unknown one gives
  // 0.
  return (
    <div className="FormEngine__Field NotificationFormMessage">
      <div className="NotificationForm__language">
        <span>
          {t('vyx.admin.notificattionFormMessage.language')}
          <Help>{t('vyx.admin.notificattionFormMessage.languageHelp')}</Help>
        </span>
        <ButtonGroup activeButton={LANGUAGES.findIndex(({ id }) => id === language) + 1}>
          {LANGUAGES.map(({ id, label }) => (
            <Button key={id} clickHandler={() => setLanguage(id)}>
              {t(label)}
            </Button>
          ))}
        </ButtonGroup>
      </div>
      {isEmail ? (
        <>
          <FormEngineField key={keyOf('title')} element={SUBJECT} name={`${within}.title`} />
          <EmailVariables type={String(getValues('email_type_id') ?? 'custom_email')} />
          <FormEngineField key={keyOf('message')} element={BODY} name={`${within}.message`} />
          <EmailPicture place={place} />
        </>
      ) : (
        <div className="NotificationForm__app">
          <div>
            <FormEngineField key={keyOf('title')} element={TITLE} name={`${within}.title`} />
            <FormEngineField key={keyOf('message')} element={TEXT} name={`${within}.message`} />
          </div>
          <NotificationFormMessageMobile title={title} message={message} />
        </div>
      )}
    </div>
  );
}
