/*
 * Carries a chosen value and its text to listeners, under the type "selectItem".
 */
import { DropdownItemEvent } from '@app/ui-kit/dropdown/dropdown-item.event';

export class SelectItemEvent<Value = unknown> extends DropdownItemEvent<Value> {
  constructor(value?: Value, text?: string, originalEvent?: Event) {
    super('selectItem', value, text, originalEvent);
  }
}
