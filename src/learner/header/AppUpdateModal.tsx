import { useEffect, useState } from 'react';
import { nativeShell } from '~/core/nativeShell';
import { Button } from '~/shell/ui/Button';
import { Modal } from '~/shell/ui/Modal';
import { ProgressBar } from '~/shell/ui/ProgressBar';
import { Spinner } from '~/shell/ui/Spinner';

type State = 'checking' | 'current' | 'outdated' | 'failed';

const MESSAGES: Record<State, string> = {
  checking: 'Procurando atualizações...',
  current: 'Seu aplicativo está atualizado com a última versão',
  outdated: 'Existe uma atualização disponível para o aplicativo.',
  failed: 'Não foi possível procurar atualizações. Tente novamente mais tarde.',
};

/** Looks for a newer version of the mobile app's own files and fetches it. */
export function AppUpdateModal({ onClose }: { onClose: () => void }) {
  const [state, setState] = useState<State>('checking');
  const [percent, setPercent] = useState<number>();

  useEffect(() => {
    const look = async () => (await nativeShell()?.updates?.check()) === true;
    look().then(
      (isOutdated) => setState(isOutdated ? 'outdated' : 'current'),
      () => setState('failed'),
    );
  }, []);

  function update() {
    setPercent(0);
    nativeShell()
      ?.updates?.install(setPercent)
      .catch(() => {
        setPercent(undefined);
        setState('failed');
      });
  }

  return (
    <Modal title="Verificar atualizações" small onClickOutside={onClose}>
      {percent === undefined ? <p>{MESSAGES[state]}</p> : <p>Baixando...</p>}
      {percent !== undefined && <ProgressBar percent={`${percent}%`} showPercent />}
      {state === 'checking' && <Spinner />}
      {state === 'outdated' && percent === undefined && (
        <div className="Delete_buttons">
          <Button type="2" size="2" clickHandler={onClose}>
            atualizar depois
          </Button>
          <Button size="2" clickHandler={update}>
            atualizar agora
          </Button>
        </div>
      )}
    </Modal>
  );
}
