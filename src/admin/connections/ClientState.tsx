import { useTranslate } from '~/core/translation/translate';

/** Shows whether another system may access the company's data at present. */
export function ClientState({ data }: { data: { active: boolean } }) {
  const t = useTranslate();
  return (
    <span className={data.active ? 'label-success' : 'label-gray'}>
      {t(data.active ? 'vyx.admin.connections.On' : 'vyx.admin.connections.Off')}
    </span>
  );
}
