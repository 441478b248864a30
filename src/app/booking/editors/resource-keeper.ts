/*
 * Loads the booking categories and builds the two editor scopes, whose functions send changes to
 * the server and then bring the lists on screen up to date. Resource additions and deletions go to
 * the host as table actions and are read back from the store; changes of membership are written to
 * the store directly. Categories live in the keeper itself and are shared by the filter and the
 * category editor. After most failures the list concerned is read again, and the error still
 * reaches the caller.
 */
import { Injector, inject } from '@angular/core';
import { reportFault } from '../../core/faults/faults';
import { Creation } from '../../core/flow/creation';
import { Latest } from '../../core/flow/latest';
import { unlessGone } from '../../core/flow/unless-gone';
import { appStore } from '../../core/store/app-store';
import { sameId } from '../../core/utilities/same-id';
import { NotificationService } from '../../ui/notifications/notification-service';
import { NewResource, OWN_SOURCE, Resource, ResourceCategory, TableAction } from '../services/booking-records';
import { ResourceReservationService } from '../services/resource-reservation-service';
import { selectStblData, setResources } from '../store/stbl-data';
import { selectStblRequestParams } from '../store/stbl-ui';
import { CategoryEditor, ResourceEditor } from './editor-scopes';

interface KeeperHost {
  /** The store holds what the action asks for when this returns. */
  tell(action: TableAction): void;
  /**
   * Called once the category has left the keeper's list, with the object that the editor was
   * given.
   */
  onCategoryDeleted(category: ResourceCategory): void;
}

/**
 * A function, because the store's list is replaced on each change and has to be read afresh.
 */
const storedResources = () => selectStblData(appStore.getState()).resources;

/**
 * Compares ids, as the same category may be held as different objects. A resource without a list
 * of categories is in none.
 */
export const isInCategory = ({ categories }: Resource, { id }: ResourceCategory) =>
  !!categories?.some((own) => sameId(own.id, id));

/** The filter bar's categories, and the saving behind its two editors. Made where a component's fields are set. */
export class ResourceKeeper {
  private readonly _injector = inject(Injector);
  private readonly _service = inject(ResourceReservationService);
  private readonly _notificationService = inject(NotificationService);
  /**
   * Set only by a successful load, so after a failure loadMissing() asks again.
   */
  private _isLoaded = false;

  readonly loading = new Latest();
  categories: ResourceCategory[] = [];

  constructor(private readonly _host: KeeperHost) {
    this.loadMissing();
  }

  /** Asks for the categories until the school has told them. */
  loadMissing(): void {
    if (this._isLoaded || this.loading.isRunning) return;
    this._loadCategories().catch(reportFault);
  }

  resourceEditor(resources: Resource[]): ResourceEditor {
    const report = (action: TableAction, text: string) => {
      // The order matters: the host's action changes the store first, and the next line then reads
      // the new list from it. The other way round the editor would show the list from before the
      // change.
      this._host.tell(action);
      editor.resources = storedResources();
      this._say(text);
    };
    // Finds resources with exactly the name that was sent, for the case that a creation has to be
    // looked up on the server.
    const read = async ({ description }: NewResource) =>
      (await this._service.getResources()).filter((resource) => resource.description === description);
    const creating = new Creation<NewResource>({ read }, this._injector);
    const editor: ResourceEditor = {
      resources,
      addResource: async (data) => {
        const reply = await creating
          .send(data, (once) => this._service.addResource(data, once))
          .catch(this._readAgain(() => this._loadResources(editor)));
        // Without an id in the reply, the one of the record that the creation has found is used.
        const id = reply?.resource_id ?? creating.found!.id;
        const payload = { ...data, id, source: OWN_SOURCE };
        report({ type: 'resourceAdd', payload }, 'SUCCESS_NOTIFICATION.RESOURCE_SAVED');
      },
      deleteResource: async ({ id }) => {
        // The report below is reached only if this does not fail, so after a failed deletion the
        // row stays.
        await unlessGone(id, {
          send: () => this._service.deleteResource(id),
          read: () => this._service.getResources(),
        });
        report({ type: 'resourceDelete', payload: id }, 'SUCCESS_NOTIFICATION.RESOURCE_RETIRED');
      },
    };
    return editor;
  }

  categoryEditor(resources: Resource[]): CategoryEditor {
    this.loadMissing();
    // An arrow function keeps the keeper as "this"; in the getter below it would be the editor.
    // The getter is needed because the keeper replaces its array on each change.
    const getCategories = () => this.categories;
    const read = async ({ description }: { description: string }) => {
      const { categories } = await this._service.getResourceCategories();
      return (categories ?? []).filter((category) => category.description === description);
    };
    // Null until the first load has succeeded, so that a list not yet loaded is not mistaken for
    // one without categories.
    const creating = new Creation({ known: () => (this._isLoaded ? this.categories : null), read }, this._injector);
    const editor: CategoryEditor = {
      get categories() {
        return getCategories();
      },
      resources,
      addCategory: async (data) => {
        const reply = await creating
          .send(data, (once) => this._service.createResourceCategory(data, once))
          .catch(this._readAgain(() => this._loadCategories()));
        const id = reply?.category_id ?? creating.found!.id;
        // A reload may already have brought the new category in. With ids 3 and 5 held and 5
        // created, 3 stays and 5 is put at the end once, not twice.
        const others = this.categories.filter((category) => !sameId(category.id, id));
        this.categories = [...others, { ...data, id, type: 'Manual' }];
        this._say('SUCCESS_NOTIFICATION.CATEGORY_CREATED');
      },
      deleteCategory: async (category) => {
        await unlessGone(category.id, {
          send: () => this._service.deleteResourceCategory(category.id),
          read: async () => (await this._service.getResourceCategories()).categories ?? [],
        });
        // Compares objects, which works because a reload keeps those already held.
        this.categories = this.categories.filter((other) => other !== category);
        this._host.onCategoryDeleted(category);
        this._say('SUCCESS_NOTIFICATION.CATEGORY_DELETED');
      },
      toggleResourceInCategory: async (resource, category) => {
        // Settled before anything is sent, so that the request, the new lists and the answer all
        // go in the same direction.
        const joins = !isInCategory(resource, category);
        const params = { category_id: category.id, resource_ids: [resource.id] };
        const sending = joins
          ? this._service.addResourcesToCategory(params)
          : this._service.removeResourcesFromCategory(params);
        // A failure throws here, so the lists below are changed only after the server has
        // accepted.
        await sending.catch(this._readAgain(() => this._loadResources(editor)));
        const regrouped = (one: Resource): Resource => {
          if (!sameId(one.id, resource.id)) return one;
          // The category is taken out in both cases and then added if the resource joins, so it
          // cannot be there twice. From ids 2 and 7, leaving 7 gives 2, and joining 4 gives 2, 7,
          // 4.
          const others = (one.categories ?? []).filter(({ id }) => !sameId(id, category.id));
          return { ...one, categories: joins ? [...others, category] : others };
        };
        // The editor and the store hold separate arrays, so each is mapped. Resources are copied
        // rather than changed, and the others keep their identity.
        editor.resources = editor.resources.map(regrouped);
        appStore.dispatch(setResources(storedResources().map(regrouped)));
        return joins;
      },
    };
    return editor;
  }

  /** What has failed may have been done all the same, or by a colleague, so the list is read again. */
  private _readAgain(read: () => Promise<unknown>): (failure: unknown) => Promise<never> {
    return (failure) => {
      // Not awaited: the caller gets its error at once, and a failure of the reading is reported
      // on its own.
      void read().catch(reportFault);
      throw failure;
    };
  }

  private async _loadResources(editor: { resources: Resource[] }): Promise<void> {
    // Uses the page's present request parameters, because the same list also goes into the store.
    editor.resources = await this._service.getResources(selectStblRequestParams(appStore.getState()));
    appStore.dispatch(setResources(editor.resources));
  }

  /** The filter holds on to those that it knows. */
  private async _loadCategories(): Promise<void> {
    await this.loading.run(
      () => this._service.getResourceCategories(),
      ({ categories }) => {
        // Reusing the held objects keeps ticked categories ticked, as the filter compares by
        // object. With 3 held and 3 and 4 sent, the result is the old object for 3 and the new one
        // for 4.
        const known = ({ id }: ResourceCategory) => this.categories.find((category) => sameId(category.id, id));
        this.categories = (categories ?? []).map((category) => known(category) ?? category);
        this._isLoaded = true;
      },
    );
  }

  private _say(text: string): void {
    void this._notificationService.showSuccessNotification({ text });
  }
}
