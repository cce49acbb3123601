/*
 * Draws three select fields, a search field and a checkbox, and reports what people do with them.
 * It holds no filter values itself: `bar` supplies them, and a field shows a new value only when
 * the parent passes one. Typing goes to `onType`, whereas the selects, the checkbox and a
 * submitted search call `onApply`.
 */
import type { SubmitEvent } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { Icon } from '~/shell/ui/display/Icon';
import { Checkbox } from '~/shell/ui/inputs/Checkbox';
import { InputText } from '~/shell/ui/inputs/InputText';
import { Select, type SelectOption } from '~/shell/ui/inputs/Select';
import './FilterBar.css';
import { type BoardFilters, SITUATION } from './questions';
import { useTopicOptions } from './useTopics';

interface FilterBarProps {
  bar: BoardFilters;
  onType: (keyWord: string) => void;
  /**
   * A choice passes just its own field, for example `{ displayOnlyUserWikis: true }`. A search
   * passes nothing, because its text has already reached the parent through `onType`.
   */
  onApply: (change?: Partial<BoardFilters>) => void;
}

/** Filters of the question board. A choice takes effect at once, a search text when it is submitted. */
export function FilterBar({ bar, onType, onApply }: FilterBarProps) {
  const t = useTranslate();
  const { types, subjects } = useTopicOptions();
  // The label of the first option also becomes the accessible name of the select, so the entry
  // that names the filter must stay first.
  const situations = [
    { value: '', label: t('vyx.admin.DirectChannel.Situation') },
    { value: SITUATION.ANSWERED, label: t('vyx.admin.DirectChannel.Answered') },
    { value: SITUATION.PENDING, label: t('vyx.admin.DirectChannel.Pending') },
  ];
  // `field` is both the key read from `bar` and the key sent back. Choosing a situation therefore
  // calls `onApply` with `situation` alone and does not mention the other filters.
  const choice = (
    field: 'typeId' | 'subjectId' | 'situation',
    id: string,
    icon: string,
    options: SelectOption[],
  ) => (
    <div className="DirectChannelHeader__filter">
      <span className="DirectChannelHeader__FilterIcon">
        <Icon name={icon} />
      </span>
      <Select
        id={id}
        size="small"
        customClass="DirectChannelHeader__FilterSelect"
        ariaLabel={options[0]?.label}
        options={options}
        value={bar[field]}
        onChange={({ target }) => onApply({ [field]: target.value })}
      />
    </div>
  );
  const search = (event: SubmitEvent) => {
    // Without this, the browser would submit the form itself and load the page anew, which loses
    // the state of the board.
    event.preventDefault();
    onApply();
  };

  return (
    <section className="DirectChannelHeader" aria-label={t('vyx.admin.DirectChannel.Search')}>
      {choice('typeId', 'type', 'info-circle', types)}
      {choice('subjectId', 'subject', 'list', subjects)}
      {choice('situation', 'situation', 'edit', situations)}
      <form className="DirectChannelHeader__search" onSubmit={search}>
        <InputText
          id="keyWord"
          type="search"
          size="small"
          placeholder={t('vyx.admin.DirectChannel.Search')}
          ariaLabel={t('vyx.admin.DirectChannel.Search')}
          value={bar.keyWord}
          onChange={({ target }) => onType(target.value)}
        />
        <IconClickable
          icon="search"
          customClassName="DirectChannelHeader__SearchButton"
          onClick={() => onApply()}
        />
      </form>
      <div className="DirectChannelAskQuestion__ShowOnlyMyQuestions">
        <Checkbox
          id="onlyMine"
          label={t('vyx.admin.DirectChannel.ShowonlyMyQuestions')}
          checked={bar.displayOnlyUserWikis}
          onChange={({ target }) => onApply({ displayOnlyUserWikis: target.checked })}
        />
      </div>
    </section>
  );
}
