import { NewResource, Resource, ResourceCategory } from '../services/booking-records';

/** What the resource editor shows and asks for. Its lists are replaced, never changed. */
export interface ResourceEditor {
  resources: Resource[];
  addResource: (data: NewResource) => Promise<void>;
  deleteResource: (resource: Resource) => Promise<void>;
}

export interface CategoryEditor {
  readonly categories: ResourceCategory[];
  resources: Resource[];
  addCategory: (data: { description: string }) => Promise<void>;
  deleteCategory: (category: ResourceCategory) => Promise<void>;
  /** Tells whether the resource belongs to the category afterwards. */
  toggleResourceInCategory: (resource: Resource, category: ResourceCategory) => Promise<boolean>;
}
