import { Injectable, inject } from '@angular/core';
import { FEATURES } from '../../core/feature';
import { coreModals } from './core-modals';
import { MODAL_CATALOGUE, ModalDefinition, ModalEntry, ModalId, ModalTable } from './modal-catalogue';

/** Finds what a dialog's id stands for; most tables load when the first dialog asks for them. */
@Injectable({ providedIn: 'root' })
export class ModalFinder {
  private readonly _atStart = inject(MODAL_CATALOGUE, { optional: true }) ?? {};
  private readonly _features = inject(FEATURES, { optional: true }) ?? [];
  private _later: Promise<ModalTable> | null = null;

  async find({ id, component }: Pick<ModalEntry, 'id' | 'component'>): Promise<ModalDefinition> {
    const name = component?.name ?? id;
    const definition = this._atStart[name] ?? (await this._loadTables())[name];
    if (!definition) throw new Error(`No table has the dialog "${name}"`);
    return definition;
  }

  /** Loads what must open even when the network has gone. */
  prepare(): void {
    for (const { load } of Object.values(coreModals)) load().catch(() => undefined);
    import('./modal-frame/trap-focus').catch(() => undefined);
  }

  /** For a dialog that stands between unsaved work and its saving: code that has failed to come may need a reload. */
  prepareDialog(id: ModalId): void {
    this.find({ id })
      .then(({ load }) => load?.())
      .catch(() => undefined);
  }

  private _loadTables(): Promise<ModalTable> {
    this._later ??= this._mergeTables().catch((error) => {
      this._later = null;
      throw error;
    });
    return this._later;
  }

  /** What a feature says of a dialog counts before the shared line. */
  private async _mergeTables(): Promise<ModalTable> {
    const shared = import('./catalogue/catalogue').then((file) => file.catalogue);
    const loads = this._features.map(({ modals }) => (typeof modals === 'function' ? modals() : {}));
    return Object.assign({}, ...(await Promise.all([shared, ...loads])));
  }
}
