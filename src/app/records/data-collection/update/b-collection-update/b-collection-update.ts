/*
 * Shows a chooser of people and the form with the chosen person's record, and draws nothing until
 * both values and lookups are there. RecordEditing is provided here, so each instance of the
 * screen has its own editing state, which the form shares by injection. Both choosers, the one for
 * small screens and the list, end in its selectUser.
 */
import { Component, OnInit, inject, input } from '@angular/core';
import { PrUserSelector } from '../../../../screens/shared/pr-user-selector/pr-user-selector';
import { MenuService } from '../../../../screens/services/menu-service';
import { BTitle } from '../../../../ui/forms/b-title/b-title';
import { DeviceService } from '../../../../ui/layout/device-service';
import { UiPageContainer } from '../../../../ui/layout/ui-page-container/ui-page-container';
import { CollectionLookups, DataCollectionValuesModel } from '../../../services/data-collection-records';
import { FCollectionUpdate } from '../f-collection-update/f-collection-update';
import { LCollectionUsers } from '../l-collection-users/l-collection-users';
import { RecordEditing } from '../record-editing';

/** The update screen: the choice of person, and the form with their record. */
@Component({
  selector: 'b-collection-update',
  imports: [BTitle, FCollectionUpdate, LCollectionUsers, PrUserSelector, UiPageContainer],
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
      <ui-page-container>
        <b-title [name]="editing.activeUser.fullName" (goBack)="menuService.goHome()" />
        <f-collection-update [lookups]="lookups" />
      </ui-page-container>
    }
  `,
  styleUrl: './b-collection-update.scss',
})
export class BCollectionUpdate implements OnInit {
  protected readonly menuService = inject(MenuService);
  protected readonly deviceService = inject(DeviceService);
  /**
   * Has to stay above names, whose initialiser already reads the users from it.
   */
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
  /**
   * The selector hands back one of the reduced objects, and its place in names gives the user at
   * the same place in users. Both lists must therefore keep the same order, and the object must be
   * the very one passed in, as indexOf compares by identity.
   */
  protected readonly selectByName = (name: (typeof this.names)[number]) =>
    void this.editing.selectUser(this.editing.users[this.names.indexOf(name)]);

  ngOnInit(): void {
    const values = this.values();
    // Inputs are not yet set in the constructor, so the first record is handed over here, once.
    // Later records reach the editing state through selectUser and save, not through this input.
    if (values) this.editing.show(values);
  }
}
