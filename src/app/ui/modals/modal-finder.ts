import { Injectable, Type, inject } from '@angular/core';
import { FEATURES } from '../../core/feature';
import { coreModals } from './core-modals';
import { MODAL_CATALOGUE, ModalDefinition, ModalEntry, ModalId, ModalTable } from './modal-catalogue';

type Named = Pick<ModalEntry, 'id' | 'component'>;

/** A dialog's line, with the components that it names. */
export interface LoadedModal {
  definition: ModalDefinition;
  content: Type<unknown>;
  titleRow?: Type<unknown>;
}

const nameOf = ({ id, component }: Named) => component?.name ?? id;

/** Finds what a dialog's id stands for; most tables load when the first dialog asks for them. */
@Injectable({ providedIn: 'root' })
export class ModalFinder {
  private readonly _atStart = inject(MODAL_CATALOGUE, { optional: true }) ?? {};
  private readonly _features = inject(FEATURES, { optional: true }) ?? [];
  private _later: Promise<ModalTable> | null = null;
  private readonly _loaded = new Map<string, LoadedModal>();

  async find(dialog: Named): Promise<ModalDefinition> {
    const name = nameOf(dialog);
    const definition = this._atStart[name] ?? (await this._loadTables())[name];
    if (!definition) throw new Error(`No table has the dialog "${name}"`);
    return definition;
  }

  async load(dialog: Named): Promise<LoadedModal> {
    const definition = await this.find(dialog);
    const [content, titleRow] = await Promise.all([definition.load(), definition.titleRow?.load()]);
    const loaded = { definition, content, titleRow };
    this._loaded.set(nameOf(dialog), loaded);
    return loaded;
  }

  /** What has been loaded before: such a dialog is whole in its first picture. */
  atHand(dialog: Named): LoadedModal | undefined {
    return this._loaded.get(nameOf(dialog));
  }

  /** Loads what must open even when the network has gone. */
  prepare(): void {
    for (const { load } of Object.values(coreModals)) load().catch(() => undefined);
    import('./modal-frame/trap-focus').catch(() => undefined);
  }

  /** For a dialog that stands between unsaved work and its saving: code that has failed to come may need a reload. */
  prepareDialog(id: ModalId): void {
    this.load({ id }).catch(() => undefined);
  }

  private _loadTables(): Promise<ModalTable> {
    this._later ??= this._mergeTables().catch((error) => {
      this._later = null;
      throw error;
    });
    return this._later;
  }

  private async _mergeTables(): Promise<ModalTable> {
    const shared = import('./shared-modals').then((file) => file.sharedModals);
    const loads = this._features.map(({ modals }) => (typeof modals === 'function' ? modals() : {}));
    return Object.assign({}, ...(await Promise.all([shared, ...loads])));
  }
}
