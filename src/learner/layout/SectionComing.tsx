import { useTranslate } from '~/core/translation/translate';
import { Spinner } from '~/shell/ui/display/Spinner';
import { Panel } from './Panel';
import './SectionComing.css';

/** Stands in the place of a section while its file is on its way, under the title that the section will have. */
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
