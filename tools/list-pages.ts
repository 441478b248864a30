import '@angular/compiler';
import { type StateDeclaration, UIRouter, servicesPlugin } from '@uirouter/core';

/** A page of the client, as its state declares it. */
export interface ListedPage {
  state: string;
  /** The place of its feature in the client's list. */
  feature: number;
  /** The address with its parameters, such as "/student/{studentId}/homework/list?page". */
  pattern: string;
  /** The parameters that the address can't do without. */
  needs: string[];
  isPublic: boolean;
  /** The roles that are let in by the address alone. */
  roles: string[];
}

/** Prints every page of the client as JSON. The path is no literal, which keeps the client out of the tools' type check. */
const { features } = (await import(new URL('../src/app/features.ts', import.meta.url).href)) as {
  features: { states?: StateDeclaration[] }[];
};

const router = new UIRouter();
router.plugin(servicesPlugin);
const declared = features.flatMap(({ states = [] }, feature) =>
  states.map(({ name, parent, url, params, data, abstract }) => ({
    feature,
    state: router.stateRegistry.register({ name, parent, url, params, data, abstract }),
  })),
);

const pages = declared
  .filter(({ state }) => !state.self.abstract && state.self.url !== undefined)
  .map(({ feature, state }): ListedPage => {
    const { isAboutLearner, isPublic, requiresAuth, requiresRoles } = state.data ?? {};
    return {
      state: state.name,
      feature,
      pattern: state.path
        .slice(1)
        .map(({ self }) => self.url ?? '')
        .join(''),
      needs: state.url
        .parameters()
        .filter((param) => !param.isOptional)
        .map(({ id }) => id),
      isPublic: !!isPublic || (!requiresAuth && !requiresRoles),
      roles: ['employee', 'parent', 'learner'].filter(
        (role) =>
          !(isAboutLearner && role === 'employee') &&
          state.path.every(({ data }) => data?.requiresRoles?.includes(role) ?? true),
      ),
    };
  });
console.log(JSON.stringify(pages));
