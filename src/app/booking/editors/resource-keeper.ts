import { inject } from '@angular/core';
import { reportFault } from '../../core/faults/faults';
import { Latest } from '../../core/flow/latest';
import { appStore } from '../../core/store/app-store';
import { sameId } from '../../core/utilities/same-id';
import { NotificationService } from '../../ui/notifications/notification-service';
import { OWN_SOURCE, Resource, ResourceCategory, TableAction } from '../services/booking-records';
import { ResourceReservationService } from '../services/resource-reservation-service';
import { selectStblData, setResources } from '../store/stbl-data';
import { CategoryEditor, ResourceEditor } from './editor-scopes';

interface KeeperHost {
  /** The store holds what the action asks for when this returns. */
  tell(action: TableAction): void;
  onCategoryDeleted(category: ResourceCategory): void;
}

const storedResources = () => selectStblData(appStore.getState()).resources;

export const isInCategory = ({ categories }: Resource, { id }: ResourceCategory) =>
  !!categories?.some((own) => sameId(own.id, id));

/** The filter bar's categories, and the saving behind its two editors. Made where a component's fields are set. */
export class ResourceKeeper {
  private readonly _service = inject(ResourceReservationService);
  private readonly _notificationService = inject(NotificationService);

  readonly loading = new Latest();
  categories: ResourceCategory[] = [];

  constructor(private readonly _host: KeeperHost) {
    this.loading
      .run(
        () => this._service.getResourceCategories(),
        ({ categories }) => (this.categories = categories ?? []),
      )
      .catch(reportFault);
  }

  resourceEditor(resources: Resource[]): ResourceEditor {
    const report = (action: TableAction, text: string) => {
      this._host.tell(action);
      editor.resources = storedResources();
      this._say(text);
    };
    const editor: ResourceEditor = {
      resources,
      addResource: async (data) => {
        const { resource_id: id } = await this._service.addResource(data);
        const payload = { ...data, id, source: OWN_SOURCE };
        report({ type: 'resourceAdd', payload }, 'SUCCESS_NOTIFICATION.RESOURCE_SAVED');
      },
      deleteResource: async ({ id }) => {
        await this._service.deleteResource(id);
        report({ type: 'resourceDelete', payload: id }, 'SUCCESS_NOTIFICATION.RESOURCE_RETIRED');
      },
    };
    return editor;
  }

  categoryEditor(resources: Resource[]): CategoryEditor {
    const getCategories = () => this.categories;
    const editor: CategoryEditor = {
      get categories() {
        return getCategories();
      },
      resources,
      addCategory: async (data) => {
        const { category_id: id } = await this._service.createResourceCategory(data);
        this.categories = [...this.categories, { ...data, id, type: 'Manual' }];
        this._say('SUCCESS_NOTIFICATION.CATEGORY_CREATED');
      },
      deleteCategory: async (category) => {
        await this._service.deleteResourceCategory(category.id);
        this.categories = this.categories.filter((other) => other !== category);
        this._host.onCategoryDeleted(category);
        this._say('SUCCESS_NOTIFICATION.CATEGORY_DELETED');
      },
      toggleResourceInCategory: async (resource, category) => {
        const joins = !isInCategory(resource, category);
        const params = { category_id: category.id, resource_ids: [resource.id] };
        await (joins
          ? this._service.addResourcesToCategory(params)
          : this._service.removeResourcesFromCategory(params));
        const regrouped = (one: Resource): Resource => {
          if (!sameId(one.id, resource.id)) return one;
          const others = (one.categories ?? []).filter(({ id }) => !sameId(id, category.id));
          return { ...one, categories: joins ? [...others, category] : others };
        };
        editor.resources = editor.resources.map(regrouped);
        appStore.dispatch(setResources(storedResources().map(regrouped)));
        return joins;
      },
    };
    return editor;
  }

  private _say(text: string): void {
    void this._notificationService.showSuccessNotification({ text });
  }
}
