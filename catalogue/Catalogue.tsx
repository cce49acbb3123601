/*
 * Draws the page around the sections: a bar with links and two select boxes, and below it the
 * section that the path names. A section's module is loaded when it is first shown, and the
 * promise of that load is kept so that rendering can suspend on it. Language and palette go
 * through the store: a select box dispatches its choice there instead of passing it down as a
 * prop.
 */
import { once } from 'es-toolkit';
import { type ComponentType, Suspense, use, useState } from 'react';
import { NavLink, useLocation } from 'react-router';
import { setEntity } from '~/core/store/entities';
import { useAppDispatch } from '~/core/store/store';
import { Notification } from '~/shell/notices/Notification';
import { ColorVariables } from '~/shell/theme/ColorVariables';
import { Spinner } from '~/shell/ui/display/Spinner';
import texts from '../sandbox/labels/server.json';
import { colorsOf } from '../sandbox/seed/colors';
import './Catalogue.css';

interface Section {
  title: string;
  default: ComponentType;
}

/**
 * The name is the file name without folder and ending: './sections/ButtonsSection.tsx' gives
 * 'Buttons'. `once` hands out the first promise again on later calls.
 */
const sections = Object.entries(import.meta.glob<Section>('./sections/*.tsx')).map(([file, load]) => ({
  name: file.replace(/^.*\/|(Section)?\.tsx$/g, ''),
  load: once(load),
}));

/**
 * The position is the column in `server.json`: English has index 1 and reads `row[1]`. Keep both
 * in the same order.
 */
const LANGUAGES = ['Português', 'English', 'Español'];

const PALETTES = {
  Céu: [],
  Vinho: colorsOf('6d1b3b 8a2448 a8456a d9a0b6 ecc9d6 f7e8ee fcf5f8 fffafc 4a0f27'),
  Sol: colorsOf('f2b705 ffc928 ffd75e ffe48f fff0bf fff8e0 fffcf2 fffef9 6b4e00'),
};

const labelsIn = (column: number) =>
  setEntity('labels', {
    ROOT: { LABELS: { LABEL: Object.entries(texts).map(([key, row]) => ({ key, text: row[column] })) } },
  });

/** A select box that applies the chosen option at once and remembers it for this browser tab. */
function useChoice(name: string, options: string[], choose: (option: string) => void) {
  const [chosen, setChosen] = useState(() => {
    const kept = sessionStorage.getItem(name) ?? '';
    // A kept value that is no longer among the options gives way to the first one.
    const start = options.includes(kept) ? kept : (options[0] ?? '');
    // Runs in the first render, so the store has the choice before the child components render.
    choose(start);
    return start;
  });
  return (
    <select
      aria-label={name}
      value={chosen}
      onChange={({ target }) => {
        sessionStorage.setItem(name, target.value);
        setChosen(target.value);
        choose(target.value);
      }}
    >
      {options.map((option) => (
        <option key={option}>{option}</option>
      ))}
    </select>
  );
}

function SectionContent({ load }: { load: () => Promise<Section> }) {
  // `use` needs the same promise on each render; a new one each time would suspend again and
  // again.
  const { title, default: Content } = use(load());
  return (
    <>
      <h1>{title}</h1>
      <Content />
    </>
  );
}

export function Catalogue() {
  const dispatch = useAppDispatch();
  const { pathname } = useLocation();
  const language = useChoice('language', LANGUAGES, (option) =>
    dispatch(labelsIn(LANGUAGES.indexOf(option))),
  );
  const palette = useChoice('palette', Object.keys(PALETTES), (option) =>
    dispatch(setEntity('instanceColors', { result: { colors: PALETTES[option as keyof typeof PALETTES] } })),
  );
  // A path without a match, such as '/', shows the first section.
  const section = sections.find(({ name }) => pathname === `/${name}`) ?? sections[0];

  // The key gives each section its own boundary, so a switch shows the spinner instead of holding
  // the previous section on screen.
  return (
    <>
      <ColorVariables />
      <Notification />
      <header className="Catalogue__bar">
        <nav aria-label="Sections">
          {sections.map(({ name }) => (
            <NavLink key={name} to={`/${name}`}>
              {name}
            </NavLink>
          ))}
        </nav>
        {language}
        {palette}
      </header>
      <main className="Catalogue__main">
        <Suspense key={section?.name} fallback={<Spinner />}>
          {section && <SectionContent load={section.load} />}
        </Suspense>
      </main>
    </>
  );
}
