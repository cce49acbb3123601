import { useState } from 'react';
import { useEditorAddress } from '../kit/editors/useEditorAddress';
import { StoreItemFormChooseNew } from './StoreItemFormChooseNew';
import StoreItemFormNewOrEdit from './StoreItemFormNewOrEdit';
import { StoreItemFormReuse } from './StoreItemFormReuse';

/** Opens the form of an item or, for a new item, asks first whether to reuse an existing one. */
export function StoreItemFormSwitch() {
  const { isNew } = useEditorAddress('storeItemId');
  const [source, setSource] = useState<'new' | 'reuse'>();
  if (!isNew || source === 'new') return <StoreItemFormNewOrEdit />;
  if (source === 'reuse') return <StoreItemFormReuse />;
  return <StoreItemFormChooseNew onChoose={setSource} />;
}
