import { useState } from 'react';
import { isValidCpf } from '~/core/texts/cpf';
import { useTranslate } from '~/core/translation/translate';
import { classNames } from '~/shell/ui/display/classNames';
import { InputMask } from '~/shell/ui/inputs/InputMask';
import { InputText } from '~/shell/ui/inputs/InputText';
import { CPF_MASK } from '~/shell/ui/inputs/masks';

/**
 * Foreigners may have another document in place of the Brazilian CPF. Such a document is accepted if the
 * company already has it.
 */
export const isCpfAccepted = (document: string, known?: string | null) =>
  isValidCpf(document) || (document !== '' && document === known);

interface CpfFieldProps {
  id: string;
  value: string;
  onChange: (document: string) => void;
  /** the document that the company already has */
  known?: string | null;
  showsMissing: boolean;
}

/** Field for the CPF, the Brazilian taxpayer's number, checked when people leave it. */
export function CpfField({ value, onChange, known, showsMissing, ...field }: CpfFieldProps) {
  const t = useTranslate();
  const [isLeft, setIsLeft] = useState(false);
  const isMarked = !isCpfAccepted(value, known) && (showsMissing || (isLeft && value !== ''));
  const shared = {
    ...field,
    value,
    label: 'CPF',
    required: true,
    className: classNames('document-cpf', isMarked && 'orvane-required-error'),
    meta: {
      touched: isMarked,
      error: t(value ? 'vyx.admin.AutoRegister.WrongCpf' : 'vyx.admin.FormEngine.MessageAlertRequired'),
    },
    onChange: ({ target }: { target: { value: string } }) => onChange(target.value),
    onBlur: () => setIsLeft(true),
  };
  const isForeign = known && !isValidCpf(known);
  return isForeign ? <InputText {...shared} /> : <InputMask {...shared} isNumeric mask={CPF_MASK} />;
}
