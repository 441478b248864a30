import { Component, DoCheck, OnInit, inject, input } from '@angular/core';
import { BlockedTransitionService } from '../../../../core/session/blocked-transition-service';
import { UserService } from '../../../../core/session/user-service';
import { PrUserSelector } from '../../../../screens/shared/pr-user-selector/pr-user-selector';
import { MenuService } from '../../../../screens/services/menu-service';
import { BTitle } from '../../../../ui/forms/b-title/b-title';
import { DeviceService } from '../../../../ui/layout/device-service';
import { CollectionLookups, DataCollectionValuesModel } from '../../../services/data-collection-records';
import { FCollectionUpdate } from '../f-collection-update/f-collection-update';
import { LCollectionUsers } from '../l-collection-users/l-collection-users';
import { RecordEditing } from '../record-editing';

/** The update screen: the choice of person, and the form with their record. */
@Component({
  selector: 'b-collection-update',
  imports: [BTitle, FCollectionUpdate, LCollectionUsers, PrUserSelector],
  providers: [RecordEditing],
  template: `
    @if (values() && lookups(); as lookups) {
      @if (deviceService.isMobileScreen()) {
        <pr-user-selector
          text="FORM_SELECT.SELECT_USER"
          [photo]="editing.activeUser.photo"
          [usersList]="names"
          [chosen]="editing.activeUser"
          [limit]="5"
          [changeCallback]="selectByName"
        />
      } @else {
        <l-collection-users
          [users]="editing.users"
          [activeUser]="editing.activeUser"
          (onSelect)="editing.selectUser($event)"
        />
      }
      <div class="sheet bounceActiveMenuItem">
        <b-title [name]="editing.activeUser.fullName" (goBack)="close()" />
        <f-collection-update [lookups]="lookups" />
      </div>
    }
  `,
  styleUrl: './b-collection-update.scss',
})
export class BCollectionUpdate implements OnInit, DoCheck {
  private readonly _blockedTransitionService = inject(BlockedTransitionService);
  private readonly _menuService = inject(MenuService);
  private readonly _userService = inject(UserService);
  private _childInHeader = this._userService.user?.activeChild;
  protected readonly deviceService = inject(DeviceService);
  protected readonly editing = inject(RecordEditing);

  readonly values = input<DataCollectionValuesModel | null>();
  readonly lookups = input<CollectionLookups | null>();

  /** The selector searches all that it is given. */
  protected readonly names = this.editing.users.map(({ id, forename, surname, fullName }) => ({
    id,
    forename,
    surname,
    fullName,
  }));
  protected readonly selectByName = (name: (typeof this.names)[number]) =>
    void this.editing.selectUser(this.editing.users[this.names.indexOf(name)]);

  ngOnInit(): void {
    const values = this.values();
    if (values) this.editing.show(values);
  }

  /** A change of child in the header lifts the guard, yet this form stays as it is, edits and all. */
  ngDoCheck(): void {
    const child = this._userService.user?.activeChild;
    if (!child || child === this._childInHeader) return;
    this._childInHeader = child;
    this.editing.handleTransition();
  }

  protected close(): void {
    const goHome = () => this._menuService.goHome();
    if (this._blockedTransitionService.isTransitionBlocked) this._blockedTransitionService.askBefore(goHome);
    else goHome();
  }
}
