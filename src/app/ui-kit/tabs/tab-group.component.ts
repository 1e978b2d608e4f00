import { booleanAttribute, Component, input } from '@angular/core';
import { TabGroupBaseDirective } from '@app/ui-kit/tabs/tab-group-base.directive';
import { TabItemComponent } from '@app/ui-kit/tabs/tab-item.component';

@Component({
  selector: 'qor-tab-group',
  imports: [TabItemComponent],
  templateUrl: './tab-group.component.html',
  styleUrl: './tab-group.component.scss',
})
export class TabGroupComponent extends TabGroupBaseDirective {
  readonly rounded = input(false, { transform: booleanAttribute });
  readonly scrollable = input(false, { transform: booleanAttribute });
}
