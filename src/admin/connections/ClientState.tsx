import { useTranslate } from '~/core/translation/translate';

/** Shows whether a client is active, so that it can get tokens. */
export function ClientState({ data }: { data: { active: boolean } }) {
  const t = useTranslate();
  return (
    <span className={data.active ? 'label-success' : 'label-gray'}>
      {t(data.active ? 'vyx.admin.connections.On' : 'vyx.admin.connections.Off')}
    </span>
  );
}
