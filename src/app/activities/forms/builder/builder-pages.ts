import { ResolvableLiteral } from '@uirouter/core';
import { whenGivenUp } from '../../../core/routing/last-move-wins';
import { PagePart } from '../../../core/routing/page-state';
import { LoadContext, pageLoad, sideLoad } from '../../../screens/services/page-loads';
import { FormRecord } from '../form-records';
import { FormsService } from '../forms-service';
import { RespondentsService } from '../respondents/respondents-service';
import { BuilderPage, FormDraft } from './builder-page/builder-page';
import { copyOf, modelOf } from './form-model';

/** What the three pages of the builder share; each loads its `draft` in a way of its own. */
function builderPage(load: (context: LoadContext) => Promise<FormDraft>, ...others: ResolvableLiteral[]): PagePart {
  return {
    component: BuilderPage,
    resolve: [pageLoad('draft', load), ...others],
    onExit: (move) => whenGivenUp(move, move.injector().get<RespondentsService>(RespondentsService).release()),
  };
}

async function loadForm({ get, params }: LoadContext): Promise<FormRecord> {
  return (await get(FormsService).getFormDataFromDb({ form_id: params['form_id'] })).form;
}

const everybody = sideLoad('everybody', ({ get }) => get(RespondentsService).loadEverybody());

export const createPage = builderPage(
  async () => ({ mode: 'create', model: { fields: [], formName: null, dueDate: null } }),
  everybody,
);

export const updatePage = builderPage(async (context) => {
  const form = await loadForm(context);
  await context.get(RespondentsService).loadFor(form);
  return { mode: 'update', model: modelOf(form), form };
});

export const clonePage = builderPage(
  async (context) => ({ mode: 'clone', model: copyOf(await loadForm(context)) }),
  everybody,
);
