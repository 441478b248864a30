/*
 * Edits the information and owner of one resource, and its name where that is allowed. At the
 * start the record fills the fields and is also kept as the state that was opened. Saving hands
 * the entered values to that opened state together with three callbacks: one reads the record
 * again, one asks which clashing fields to replace, and one writes the result. The caller's
 * callback then gets the saved fields with the id, and a success message follows unless the user
 * gave the change up.
 */
import { Component, OnInit, inject, input } from '@angular/core';
import { markTold } from '../../core/faults/faults';
import { Opened } from '../../core/flow/opened';
import { isEqual } from '../../core/utilities/is-equal';
import { sameId } from '../../core/utilities/same-id';
import { searchOf } from '../../core/utilities/search-text';
import { EmployeeRecord, TeachersService } from '../../people/services/teachers-service';
import { BInputContainer } from '../../ui/forms/b-input-container/b-input-container';
import { EditForm } from '../../ui/forms/edit-form';
import { WithFloatLabel } from '../../ui/forms/with-float-label';
import { injectReplaceQuestion } from '../../ui/modals/replace-question';
import { NotificationService } from '../../ui/notifications/notification-service';
import { BSelect } from '../../ui/selects/b-select/b-select';
import { staffName } from '../forms/staff-name';
import { OWN_SOURCE, Resource, ResourceUpdate } from '../services/booking-records';
import { ResourceReservationService } from '../services/resource-reservation-service';
import { withStaff } from '../services/with-staff';

type Fields = Omit<ResourceUpdate, 'id'>;

/**
 * Brings a record into the shape that is entered and compared: null texts become empty and a
 * missing owner leaves its key out. A record with description 'Lab' and null for the other two
 * gives description 'Lab' and information '', with no owner_id, so null and '' do not count as a
 * difference.
 */
const fieldsOf = ({ description, information, owner_id }: Resource): Fields => ({
  description: description ?? '',
  information: information ?? '',
  ...(owner_id ? { owner_id } : {}),
});

/** A resource's information and owner, and its name unless the school's records give that. */
@Component({
  selector: 'f-edit-resource',
  imports: [BInputContainer, BSelect, EditForm, WithFloatLabel],
  template: `
    <edit-form action="ACTION_WORD.SAVE" [isUnchanged]="!isChanged" [save]="save">
      @if (canRename) {
        <b-input-container caption="RESOURCE_BOOKING.RESOURCE_NAME">
          <textarea
            #name
            withFloatLabel
            name="description"
            rows="3"
            required
            [value]="description"
            (input)="description = name.value"
          ></textarea>
        </b-input-container>
      }
      <b-input-container caption="RESOURCE_BOOKING.INFORMATION">
        <textarea
          #text
          withFloatLabel
          name="information"
          rows="3"
          [value]="information"
          (input)="information = text.value"
        ></textarea>
      </b-input-container>
      <b-select
        label="ROLE.TEACHER"
        placeholder="RESOURCE_BOOKING.ROOM_OWNER"
        [isSearchable]="false"
        [items]="employees"
        [itemLabel]="staffName"
        [(value)]="owner"
      />
    </edit-form>
  `,
})
export class FEditResource implements OnInit {
  private readonly _service = inject(ResourceReservationService);
  private readonly _notificationService = inject(NotificationService);
  private readonly _teachersService = inject(TeachersService);
  private readonly _askToReplace = injectReplaceQuestion()({
    description: 'RESOURCE_BOOKING.RESOURCE_NAME',
    information: 'RESOURCE_BOOKING.INFORMATION',
    owner_id: 'ROLE.TEACHER',
  });
  /**
   * Set in ngOnInit, because a required input cannot be read while the fields are being set.
   */
  private _opened!: Opened<Fields>;

  readonly resource = input.required<Resource>();
  readonly onUpdateSuccess = input<(resource: ResourceUpdate) => unknown>();

  protected employees: EmployeeRecord[] = [];
  protected readonly staffName = staffName;
  protected description = '';
  protected information = '';
  /**
   * Stays undefined until the staff list has come, and also afterwards if the resource has no
   * owner or one who is not in the list.
   */
  protected owner: EmployeeRecord | undefined;
  /**
   * An arrow function, because the form receives it as a value and calls it without this component
   * as its object.
   */
  protected readonly save = async () => {
    const { id } = this.resource();
    // An owner who is not in the staff list stays the owner until another is chosen.
    const owner_id = this.owner?.id ?? this.resource().owner_id;
    // A name that cannot be edited here goes through untouched, so that tidying it does not pass
    // for a change.
    const description = this.canRename ? searchOf(this.description) : this.description;
    const entered = { description, information: this.information.trim(), ...(owner_id ? { owner_id } : {}) };
    let isGivenUp = false;
    const saved = await this._opened.save(entered, {
      read: async () => {
        const now = (await this._service.getResources()).find((resource) => sameId(resource.id, id));
        // Undefined when the resource is no longer in the list.
        return now && fieldsOf(now);
      },
      replaces: async (clashes) => {
        const replaced = await this._askToReplace(clashes);
        // An empty answer means that the user agreed to replace none of the clashing fields.
        isGivenUp = !replaced.length;
        return replaced;
      },
      write: async (fields, now) => {
        // After "No" to the only change nothing is left to save.
        isGivenUp &&= isEqual(fields, now);
        if (!isGivenUp) await this._update({ resource_id: id, ...fields });
        return fields;
      },
    });
    // Called even when nothing was sent; only the success message below is withheld then.
    this.onUpdateSuccess()?.({ id, ...saved });
    if (isGivenUp) return;
    void this._notificationService.showSuccessNotification({ text: 'SUCCESS_NOTIFICATION.RESOURCE_UPDATED' });
  };

  ngOnInit(): void {
    const { description, information, owner_id } = this.resource();
    this._opened = new Opened(fieldsOf(this.resource()));
    this.description = description ?? '';
    this.information = information ?? '';
    withStaff(this._teachersService, (staff) => {
      this.employees = staff;
      // Keeps an owner who is already set, and otherwise looks up the resource's own in the list.
      this.owner ??= staff.find(({ id }) => sameId(id, owner_id));
    });
  }

  private async _update(resource: { resource_id: Resource['id'] } & Fields): Promise<void> {
    try {
      const { success, updated } = await this._service.updateResource(resource);
      // A reply that reports no success is turned into an error, so that it takes the same way as
      // a failed request: one message below, then the rethrow, which keeps the caller from going
      // on as if the resource were saved.
      if (!success || !updated) throw markTold(new Error('The resource was not updated'));
    } catch (failure) {
      void this._notificationService.showErrorNotification({ text: 'RESOURCE_BOOKING.UPDATE_FAILURE' });
      throw failure;
    }
  }

  /**
   * Upper and lower case do not matter here, and a resource without a source cannot be renamed.
   */
  protected get canRename(): boolean {
    return this.resource().source?.toLowerCase() === OWN_SOURCE.toLowerCase();
  }

  protected get isChanged(): boolean {
    const { description, information, owner_id } = this.resource();
    // An owner who could not be found in the staff list leaves this false, so a late or incomplete
    // list does not make the form look changed.
    const isOtherOwner = !!this.owner && !sameId(this.owner.id, owner_id);
    return isOtherOwner || this.description !== (description ?? '') || this.information !== (information ?? '');
  }
}
