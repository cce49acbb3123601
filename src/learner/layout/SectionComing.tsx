import { useTranslate } from '~/core/translation/translate';
import { Spinner } from '~/shell/ui/display/Spinner';
import { Panel } from './Panel';
import './SectionComing.css';

/** Placeholder for a section whose file is still loading, with the section's title. */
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
