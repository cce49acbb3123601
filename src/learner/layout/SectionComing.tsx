import { useTranslate } from '~/core/translation/translate';
import { Spinner } from '~/shell/ui/display/Spinner';
import { Panel } from './Panel';
import './SectionComing.css';

/** Placeholder for a page whose code is still loading, with the page's title. */
export function SectionComing({ title }: { title?: string }) {
  const t = useTranslate();
  if (!title) return <Spinner />;
  return (
    <Panel>
      <h1 className="SectionComing__title">{t(title)}</h1>
      <Spinner />
    </Panel>
  );
}
