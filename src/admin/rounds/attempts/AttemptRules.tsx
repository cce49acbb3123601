/*
 * Edits the form's list of attempts, one row per allowed attempt with its percentage of the score
 * and its waiting days. Rules reads the list through useController, and each edit, addition or
 * removal hands a new array to field.onChange. The same limits serve the inputs, the validation of
 * the whole list and the message at a single input. AttemptRules shows this editor only while
 * allow_multiple_tries is on, whereas AlwaysAttemptRules doesn't look at the switch.
 */
import { isEqual } from 'es-toolkit';
import type { ChangeEvent } from 'react';
import { useController, useFormContext, useWatch } from 'react-hook-form';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { NamedPart } from '~/shell/ui/display/PartName';
import { FieldHelp } from '~/shell/ui/inputs/FieldHelp';
import { InputNumber } from '~/shell/ui/inputs/InputNumber';
import { numberFault, typedNumber } from '~/shell/ui/inputs/numberFault';
import type { AttemptRule, RoundValues } from '../roundValues';
import './AttemptRules.css';

export const FIRST_TRY: AttemptRule = { percentage_of_score: 100, release_period_in_days: 0 };

/** Each further attempt can earn five percentage points less, but at least five percent. */
export const nextTry = (count: number): AttemptRule => ({
  percentage_of_score: Math.max(5, 100 - 5 * count),
  release_period_in_days: 0,
});

/**
 * These limits are used three times: by numberFault for the check, by the inputs as props, and by
 * fillPlaceholders for the text of a message.
 */
const LIMITS = {
  percentage_of_score: { min: 0, max: 100, isWhole: true },
  release_period_in_days: { min: 0, max: 999, isWhole: true },
};
/**
 * Object.keys returns string[], hence the cast. The order decides which fault of a rule is found
 * first: the percentage comes before the days.
 */
const NAMES = Object.keys(LIMITS) as (keyof AttemptRule)[];
const faultOf = (rule: AttemptRule, name: keyof AttemptRule) => numberFault(rule[name], LIMITS[name]);

/**
 * Returns the translation key of the first fault, in the order of the attempts. Without a fault it
 * returns undefined, which react-hook-form takes as valid, while a string counts as an error.
 */
const findFault = (rules: AttemptRule[] = []) =>
  rules.flatMap((rule) => NAMES.map((name) => faultOf(rule, name))).find(Boolean);

interface RulesProps {
  /**
   * translation keys of two help texts: on the share of the score, and on the waiting time before the next
   * attempt
   */
  help: [share: string, wait: string];
}

/** Sets how many attempts a module allows, what each can earn, and how long learners wait for the next. */
function Rules({ help: [share, wait] }: RulesProps) {
  const t = useTranslate();
  const { formState } = useFormContext<RoundValues>();
  const { field, fieldState } = useController<RoundValues, 'attempts'>({
    name: 'attempts',
    rules: {
      // Stored rules with a fault must not block a save that leaves them unchanged.
      validate: (rules) => isEqual(rules, formState.defaultValues?.attempts) || findFault(rules),
    },
  });
  // A module stored without rules shows the first attempt, but this fallback isn't written to the
  // form. Only an edit or one of the buttons stores it, so a plain save adds no rules.
  const rules = field.value ?? [FIRST_TRY];

  // Copies the array and the changed rule instead of writing into them, because validate compares
  // the rules with the form's default values, which must stay as they were loaded. An empty entry
  // becomes 0, since Number('') is 0.
  const change = (place: number, name: keyof AttemptRule, entered: string) =>
    field.onChange(
      rules.map((rule, index) => (index === place ? { ...rule, [name]: Number(entered) } : rule)),
    );
  const inputsOf = (rule: AttemptRule, place: number, name: keyof AttemptRule) => {
    // The error belongs to the list as a whole, so each input works out its own fault again. While
    // the list has no error, as with faulty stored rules that nobody has changed, no input shows
    // one.
    const fault = fieldState.error && faultOf(rule, name);
    return {
      ...LIMITS[name],
      disabled: place === 0,
      value: rule[name],
      onChange: ({ target }: ChangeEvent<HTMLInputElement>) => change(place, name, typedNumber(target)),
      onBlur: field.onBlur,
      meta: { touched: true, error: fault && fillPlaceholders(t(fault), LIMITS[name]) },
    };
  };
  // Rules are added and removed only at the end, so a row's index keeps meaning the same attempt.
  // With three rules, the plus button adds one for 100 - 5 * 3 = 85 percent. The minus button is
  // missing when one rule is left, so the list can't be emptied here.
  return (
    <div className="FormEngine__Field RoundFormInputAttempts">
      <h3 className="RoundFormInputAttempts__title">
        {t('vyx.admin.RoundFormInputAttempts.MaxAttempts')}
        <FieldHelp help={t(share)} />
      </h3>
      {rules.map((rule, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a try is known by its place
        <div key={place} className="RoundFormInputAttempt RoundFormInputAttemptV2">
          <InputNumber
            id={`attempt_${place}`}
            label={`${place + 1}.`}
            percent
            customClass="w-15"
            {...inputsOf(rule, place, 'percentage_of_score')}
          />
          <NamedPart name={place + 1}>
            <InputNumber
              id={`attempt_days${place}`}
              customClass="RoundFormInputAttempt_helper RoundFormInputAttemptV2_helper"
              label={t('vyx.admin.roundFormInputAttempts.days')}
              help={place === 1 && t(wait)}
              {...inputsOf(rule, place, 'release_period_in_days')}
            />
          </NamedPart>
        </div>
      ))}
      <div className="RoundFormInputAttempts__inputs_btn RoundFormInputAttemptsV2__inputs_btn">
        <Button
          look="outlined"
          size="small"
          icon="plus"
          label={t('vyx.admin.RoundFormInputAttempts.Add')}
          clickHandler={() => field.onChange([...rules, nextTry(rules.length)])}
        />
        {rules.length > 1 && (
          <Button
            look="outlined"
            size="small"
            icon="minus"
            label={t('vyx.admin.RoundFormInputAttempts.Remove')}
            clickHandler={() => field.onChange(rules.slice(0, -1))}
          />
        )}
      </div>
    </div>
  );
}

const FIRST_HELP: RulesProps['help'] = [
  'vyx.admin.RoundFormInputAttempts.AddMoreAttemptsHelp',
  'vyx.admin.roundFormInputAttempts.help',
];
const HELP: RulesProps['help'] = [
  'vyx.admin.RoundFormInputAttempts.AddMoreAttemptsHelpV2',
  'vyx.admin.roundFormInputAttemptsV2.help',
];

export const AlwaysAttemptRules = () => <Rules help={FIRST_HELP} />;

/** Rules for further attempts, shown while the module's switch for them is on. */
export function AttemptRules() {
  // Subscribes to this one value, so the rules come and go as soon as the switch is pressed.
  // Nothing here resets the attempts while they are hidden.
  const isOn = useWatch<RoundValues>({ name: 'allow_multiple_tries' });
  return isOn ? <Rules help={HELP} /> : null;
}
