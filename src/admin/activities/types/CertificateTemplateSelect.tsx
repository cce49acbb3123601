/*
 * Lets people fill a new certificate's form from a template and take that back by choosing another
 * one or none. Each choice first restores the fields that the previous template filled and nobody
 * has changed since, then loads the new template and writes its values. A counter of choices drops
 * answers that arrive after a newer choice, and each load is handed to the form's `holdSaves` as a
 * promise. Nothing is rendered once the activity has an id.
 */
import { pick } from 'es-toolkit';
import { useRef, useState } from 'react';
import { useFormContext, useWatch } from 'react-hook-form';
import type { CertificateTemplate } from '~/core/certificates/certificates';
import { logFailure } from '~/core/log';
import { query } from '~/core/requests/queries';
import { selectIdentity } from '~/core/store/auth';
import type { ResultBody } from '~/core/store/entityBodies';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { RadioGroup } from '~/shell/ui/inputs/RadioGroup';
import { RecordSelect } from '../../kit/choices/RecordSelect';
import { useFormActions } from '../../kit/form/formActions';
import { isBlank, isSame } from '../../kit/form/isSame';
import type { ActivityValues } from '../activityValues';

type Filled = Partial<ActivityValues>;

const filledBy = (template: CertificateTemplate): Filled => ({
  certificate_id: template.certificate_id,
  certificate_title: template.title,
  text: template.text,
  image_background: template.background_url,
  image_background_verse: template.verse_background_url,
});

/**
 * Fills the form with the values of a certificate template. If people choose another template, values that
 * they have typed themselves stay.
 */
function useFilling() {
  const form = useFormContext<ActivityValues>();
  // What the last template wrote and what those fields held before. Both have the same names as
  // keys.
  const last = useRef<{ filled: Filled; before: Filled }>({ filled: {}, before: {} });
  const write = (values: Filled, shouldValidate: boolean) => {
    for (const [name, value] of Object.entries(values)) {
      form.setValue(name as keyof ActivityValues, value as never, { shouldValidate });
    }
  };
  return {
    // Puts back the earlier value only where the field still equals what the template wrote. If a
    // template changed the text from "" to "X", an untouched "X" becomes "" again, but an edited
    // "X!" stays.
    empty() {
      const { filled, before } = last.current;
      const untouched = (Object.keys(filled) as (keyof ActivityValues)[]).filter((name) =>
        isSame(form.getValues(name), filled[name]),
      );
      write(pick(before, untouched), false);
      // Forgets the template, so that calling this again changes nothing.
      last.current = { filled: {}, before: {} };
    },
    fill(template: CertificateTemplate) {
      const values = form.getValues();
      // The template's title fills only an empty name.
      const filled = { ...filledBy(template), ...(isBlank(values.title) && { title: template.title }) };
      const names = Object.keys(filled) as (keyof ActivityValues)[];
      // Recorded before the write below, which replaces these values. A missing value is kept as
      // an empty string, so that `empty` can clear the field.
      last.current = {
        filled,
        before: Object.fromEntries(names.map((name) => [name, values[name] ?? ''])),
      };
      write(filled, true);
    },
  };
}

/** Offers the company's templates for a new certificate. */
export function CertificateTemplateSelect() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  const isStored = Boolean(useWatch({ name: 'activity_id' }));
  const { fill, empty } = useFilling();
  const [kind, setKind] = useState('');
  const [templateId, setTemplateId] = useState<string | number | null>(null);
  // Number of the latest choice. A ref, because a running load has to see changes made after it
  // started.
  const turn = useRef(0);
  const { holdSaves } = useFormActions();

  /**
   * Loads a template into the form. Resolves to false if that failed or people have chosen another one
   * meanwhile.
   */
  async function fillIn(id: string | number): Promise<boolean> {
    const thisTurn = turn.current;
    try {
      const { result } = await dispatch(
        query<ResultBody<CertificateTemplate>>({ url: `/${customerId}/certificates/${id}` }),
      );
      // An answer without a result also counts as not filled in, but leaves the choice standing.
      if (turn.current !== thisTurn || !result) return false;
      fill(result);
      return true;
    } catch (error) {
      // An error message is already shown. Clear the choice, so that people can choose the same template
      // again.
      logFailure(error);
      // An older load that fails must not clear a newer choice.
      if (turn.current === thisTurn) setTemplateId(null);
      return false;
    }
  }

  // The order matters. The counter rises before `fillIn` reads it: if template 7 loads in turn 1
  // and 9 is chosen, the turn is 2 and the answer for 7 is dropped. Emptying comes before filling,
  // so that the values recorded as earlier ones are not those of the previous template.
  function choose(id: typeof templateId) {
    turn.current += 1;
    setTemplateId(id);
    empty();
    void holdSaves(id ? fillIn(id) : Promise.resolve(true));
  }
  if (isStored) return null;
  return (
    <div className="FormEngine__Field">
      <RadioGroup
        id="selectCertificateTemplate"
        ariaLabel={t('vyx.admin.ActivityFormCertificate.LoadTemplate')}
        inline
        options={[
          { value: '', label: t('vyx.admin.ActivityFormCertificate.NotUseTemplate') },
          { value: 'template', label: t('vyx.admin.ActivityFormCertificate.UseTemplate') },
        ]}
        value={kind}
        onChange={({ target }) => {
          setKind(target.value);
          // Going back to no template undoes the filling; switching to templates only shows the
          // select.
          if (!target.value) choose(null);
        }}
      />
      {kind && (
        <RecordSelect
          of="certificateId"
          none="vyx.admin.ActivityFormCertificate.SelectTemplate"
          label={t('vyx.admin.ActivityFormCertificate.LoadTemplate')}
          help={t('vyx.admin.ActivityFormCertificate.LoadTemplateHelper')}
          value={templateId}
          onChange={choose}
        />
      )}
    </div>
  );
}
