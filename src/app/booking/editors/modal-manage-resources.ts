import { Component, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { searchOf } from '../../core/utilities/search-text';
import { BCheckbox } from '../../ui/forms/b-checkbox/b-checkbox';
import { ResourceEditor } from './editor-scopes';
import { FAddName } from './f-add-name';
import { LResources } from './l-resources';

/** The list of resources, and a form that adds one. */
@Component({
  selector: 'modal-manage-resources',
  imports: [BCheckbox, FAddName, I18nPipe, LResources],
  template: `
    <h3>{{ 'RESOURCE_BOOKING.RESOURCES' | i18n }}</h3>
    <l-resources [resources]="scope().resources" [deleteResource]="scope().deleteResource" />
    <f-add-name caption="RESOURCE_BOOKING.RESOURCE_NAME" button="RESOURCE_BOOKING.ADD_RESOURCE" [add]="add">
      <b-checkbox text="RESOURCE_BOOKING.ROOM" [(model)]="isRoom" />
    </f-add-name>
  `,
  styleUrl: './editor-heading.scss',
})
export class ModalManageResources {
  readonly scope = input.required<ResourceEditor>();

  protected isRoom = false;
  protected readonly add = async (description: string) => {
    // As the filter sends it, or nobody would find what a phone has named.
    await this.scope().addResource({ description: searchOf(description), is_room: this.isRoom });
    this.isRoom = false;
  };
}
