/*
 * Shows a module's activities as an editable list, in which people change weight, order and
 * tiebreaker in the row, drag rows, remove them or add others. Rows come from the record list, are
 * sorted by their stored place, pass through the reordering hook and get their input fields last.
 * Changes leave through changePlaced, movePlaced and removePlaced, which share one queue and
 * reload the list after the last pending save. The module's form values only decide which draw
 * rule the button names.
 */
import { sortBy } from 'es-toolkit';
import { useMemo, useState } from 'react';
import { useFormContext, useWatch } from 'react-hook-form';
import { useStore } from 'react-redux';
import { alertClosed } from '~/core/notifications/ask';
import { selectInstanceSettingEnabled } from '~/core/settings';
import { type AppStore, useAppSelector } from '~/core/store/store';
import { type Translate, useTranslate } from '~/core/translation/translate';
import { activityTypeLabel } from '~/data/activityTypeTable';
import { afterClick } from '~/shell/ui/behaviour/useStill';
import { Button } from '~/shell/ui/buttons/Button';
import { TickBox } from '~/shell/ui/inputs/TickBox';
import { askAboutLoss } from '../../kit/editors/askFirst';
import { useFormActions } from '../../kit/form/formActions';
import { DELETE_BUTTON } from '../../kit/list/actions';
import { EditorDefaultList } from '../../kit/list/EditorDefaultList';
import { NumberCell } from '../../kit/list/NumberCell';
import { type RecordList, useRecordList } from '../../kit/list/recordList';
import { useRecordOrder } from '../../kit/list/useRecordOrder';
import { textOf } from '../../kit/texts';
import { AuthorsHelp } from '../../people/UserHelp';
import { isUntried } from '../attempts/untried';
import { kindInEditor } from '../roundRow';
import type { RoundValues } from '../roundValues';
import { AddExistingActivities } from './AddExistingActivities';
import { changePlaced, movePlaced, removePlaced } from './changePlaced';
import { DrawRulesPanel } from './DrawRulesPanel';
import { DRAW_RULES, drawRuleOf } from './drawRules';
import { loadRoundActivities, type RoundActivityLink } from './roundActivityLinks';

/**
 * Lifts the fields that the list needs to the top of the row. The stored order counts from 0 and
 * stays as it is for sorting, while orderText counts from 1, so place 0 reads as 1.
 */
const readRow = ({ activity, ...placed }: RoundActivityLink, t: Translate) => ({
  ...placed,
  activity,
  id: placed.activity_id,
  orderText: placed.order + 1,
  activityTypeId: activity.activity_type.activity_type_id,
  lbl_activity_type_id: textOf(t, activityTypeLabel(activity.activity_type.activity_type_id)),
  helpInRow: {
    colKey: 'activity.title',
    help: (
      <AuthorsHelp
        created={{ source: activity.createdby, date: activity.registration_date }}
        updated={{ source: activity.updated_by, date: activity.last_update }}
      />
    ),
  },
});
type Row = ReturnType<typeof readRow>;

const LIST = {
  label: 'vyx.admin.RoundFormActivities.NewActivity',
  plural: 'vyx.admin.editorNavBar.Atictivities',
  command: 'activity/all',
  testId: 'RoundFormActivities',
  entity: 'roundActivities',
  // Without a roundId among the filters, an empty text goes into the request's path instead of
  // undefined.
  load: (customerId, { roundId = '' }) => loadRoundActivities(customerId, roundId),
  read: readRow,
  id: 'activity_id',
  name: 'activity.title',
  columns: {
    activity_id: { label: '#' },
    orderText: { label: 'vyx.admin.RoundFormActivities.Order' },
    'activity.title': { label: 'vyx.admin.RoundFormActivities.Title' },
    lbl_activity_type_id: { label: 'vyx.admin.RoundFormActivities.Type' },
    weight: { label: 'vyx.admin.RoundFormActivities.Weight' },
    allow_tiebreaker: { label: 'vyx.admin.RoundFormActivities.AllowTiebreaker' },
  },
  edit: {
    command: 'activity/edit',
    params: { activityId: 'activity_id', activityTypeId: 'activityTypeId' },
  },
} satisfies Partial<RecordList<'roundActivities', Row>>;

/**
 * Shared by removal and weight changes, so both warn of the same loss.
 */
const LOSS = 'vyx.admin.RoundFormActivities.DeletionLoss';

const REMOVAL = {
  ...DELETE_BUTTON,
  question: 'vyx.admin.RoundFormActivities.MessageAlertDelete',
  loss: LOSS,
  // Passes on the ids in the order of the rows. For 4, 7 and 9, removePlaced deletes 4 and 7
  // without grading again, and lets the request for 9 start the grading once for all.
  run: (rows: Row[], { roundId = '', competitionId }: Record<string, string>) =>
    removePlaced(
      roundId,
      competitionId,
      rows.map(({ activity_id }) => activity_id),
    ),
} as const;

/** Adds fields for order, weight and tiebreaker to the rows. */
function useRows(rows: Row[], roundId: string) {
  const t = useTranslate();
  const store = useStore() as AppStore;
  const { holdSaves } = useFormActions();
  // Decides between two ways of ordering that exclude each other: typing a place in each row, or
  // dragging rows.
  const isOrderTyped = useAppSelector((state) =>
    selectInstanceSettingEnabled(state, 'inform_order_activity_on_management_screen'),
  );
  const shown = useMemo(
    () =>
      rows.map((row) => {
        // Puts the change into the list at once, then queues the request. If that fails,
        // changePlaced restores the earlier row and the promise resolves to false.
        const save = (change: Partial<RoundActivityLink>) =>
          store.dispatch(changePlaced(roundId, row.activity_id, change));
        // A new weight affects results that learners already have, so it is saved directly only
        // while the module is untried. Otherwise the promise of question and save together goes to
        // holdSaves.
        async function saveWeight(typed: number | null) {
          // The service expects null for an activity without weight.
          const weight = typed || null;
          // Compares after 0 and an emptied field have both become null. Typing 0 where no weight
          // is stored thus gives null against null, and neither a question nor a request follows.
          if (weight === row.weight) return;
          if (isUntried(store.getState())) await save({ weight });
          else await holdSaves(saveIfWanted({ weight }), true);
        }
        // Resolves to false when people decline. Nothing has reached the store by then, so the
        // list still holds the old weight.
        async function saveIfWanted(change: Partial<RoundActivityLink>) {
          // People may have left the field for a button that asks a question of its own.
          await afterClick();
          // Must come before the question below, or the two would compete for the screen.
          await store.dispatch(alertClosed());
          return (await askAboutLoss(store, [LOSS])) && save(change);
        }
        // An emptied order arrives as null and becomes 0, the first place. The field holds the
        // stored place, counted from 0, unlike the plain text, which adds 1.
        const number = (field: 'order' | 'weight', label: string) => (
          <NumberCell
            key={field}
            id={`${field}-${row.activity_id}`}
            label={t(label)}
            value={row[field]}
            onSave={(value) => (field === 'weight' ? saveWeight(value) : save({ order: Number(value) }))}
          />
        );
        // The spread comes first so that the input fields replace the plain values. An unticked
        // tiebreaker is saved as null, not false, and the box is ticked only for a stored true.
        return {
          ...row,
          orderText: isOrderTyped ? number('order', 'vyx.admin.RoundFormActivities.Order') : row.order + 1,
          weight: number('weight', 'vyx.admin.RoundFormActivities.Weight'),
          allow_tiebreaker: (
            // biome-ignore lint/a11y: a press on the box is not one on the row
            <span onClick={(event) => event.stopPropagation()}>
              <TickBox
                id={`tiebreaker-${row.activity_id}`}
                label={t('vyx.admin.RoundFormActivities.AllowTiebreaker')}
                checked={row.allow_tiebreaker === true}
                onChange={({ target }) => save({ allow_tiebreaker: target.checked || null })}
              />
            </span>
          ),
        };
      }),
    [rows, roundId, isOrderTyped, store, holdSaves, t],
  );
  // The cast hides that weight, orderText and allow_tiebreaker may now be elements. Use these rows
  // for display only, and take values to calculate with from list.rows.
  return { shown: shown as unknown as Row[], canMove: !isOrderTyped };
}

/** The activities of a module, with their order and weight. */
export function RoundActivities() {
  const t = useTranslate();
  // One state for both panels, so that opening one closes the other.
  const [open, setOpen] = useState<'rules' | 'existing'>();
  const { control } = useFormContext<RoundValues>();
  // Watched rather than read once, so that the button's text follows changes to the form.
  const [randomize_activities, total_of_activities, question_group_rules] = useWatch({
    control,
    name: ['randomize_activities', 'total_of_activities', 'question_group_rules'],
  });
  // Groups win over the other two fields. Without groups, shuffled activities with a total of 999
  // give allRandom, and with a total of 3 partialRandom.
  const rule = drawRuleOf({ randomize_activities, total_of_activities, question_group_rules });
  // Whether the module can hold several activities. An individual goal, thanking colleagues and feedback are
  // always alone in their module.
  const isPlain = useAppSelector((state) => kindInEditor(state) === 'notRecurrents');
  const list = useRecordList<'roundActivities', Row>({
    ...LIST,
    actions: isPlain ? [REMOVAL] : [],
  });
  const { roundId = '', competitionId } = list.filters;
  // The sorted copy is memoized so that its identity changes only with the loaded rows, which the
  // memo in useRows also builds on.
  const { rows, move } = useRecordOrder({
    rows: useMemo(() => sortBy(list.rows, ['order']), [list.rows]),
    id: 'activity_id',
    // Receives a function, not a finished order. movePlaced applies it to the newest stored
    // activities, so that those added meanwhile are kept.
    save: (reorder) => movePlaced(roundId, reorder),
  });
  const { shown, canMove } = useRows(rows, roundId);
  // Takes the count or the highest place, whichever is larger, because places can have gaps.
  // Places 0, 1 and 7 give 7, so the new activity gets 8. An empty list gives 0, and the new
  // activity gets 1.
  const last = Math.max(list.rows.length, ...list.rows.map(({ order }) => order));
  const close = () => setOpen(undefined);
  // An emptied module of any kind accepts a new activity, which then decides on the module's kind.
  const isEmptied = list.status === 'loaded' && list.rows.length === 0;

  // The list gets the rows with input fields, while both panels get the plain loaded ones.
  return (
    <>
      <EditorDefaultList<Row>
        {...list}
        rows={shown}
        add={isPlain || isEmptied ? { command: 'activity/add', params: { order: last + 1 } } : undefined}
        onReorder={canMove ? move : undefined}
        buttons={
          isPlain && (
            <>
              <Button size="small" look="outlined" icon="plus" clickHandler={() => setOpen('existing')}>
                {t('vyx.admin.RoundFormActivitesButtons.BtnActivities')}
              </Button>
              <Button size="small" look="outlined" icon="cog" clickHandler={() => setOpen('rules')}>
                {`${t('vyx.admin.RoundFormActivitesButtons.BtnDisplay')} ${t(DRAW_RULES[rule])}`}
              </Button>
            </>
          )
        }
      />
      {open === 'existing' && (
        <AddExistingActivities
          roundId={roundId}
          competitionId={competitionId}
          placed={list.rows}
          onClose={close}
        />
      )}
      {open === 'rules' && <DrawRulesPanel roundId={roundId} placed={list.rows} onClose={close} />}
    </>
  );
}
