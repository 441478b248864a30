import { Injectable, Type, inject } from '@angular/core';
import { FEATURES } from '../../core/feature';
import { untilRest } from '../../core/utilities/until-rest';
import { coreModals } from './core-modals';
import { MODAL_CATALOGUE, ModalDefinition, ModalEntry, ModalId, ModalTable, pick } from './modal-catalogue';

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
  private _ahead: string[] = [];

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

  /** For a content without inputs that has come with its page: its dialog opens whatever has become of the network. */
  bring(id: ModalId, content: Type<unknown>): void {
    this._loaded.set(id, { definition: { load: async () => content, bind: pick() }, content });
  }

  /** Loads what must open even when the network has gone. */
  prepare(): void {
    for (const { load } of Object.values(coreModals)) load().catch(() => undefined);
    import('./modal-frame/trap-focus').catch(() => undefined);
  }

  /**
   * Loads dialogs before somebody opens them, one by one while the browser rests: by then the network may have gone, or
   * a new release replaced their code. The first that fails ends it, because Firefox never fetches a failed file again.
   */
  async prepareDialogs(...ids: string[]): Promise<void> {
    const isRunning = this._ahead.length > 0;
    this._ahead.push(...ids.filter((id) => !this._loaded.has(id)));
    if (isRunning) return;
    try {
      for (; this._ahead.length; this._ahead.shift()) {
        await untilRest();
        if (!navigator.onLine) throw new Error('Their code would not come');
        await this.load({ id: this._ahead[0] });
      }
    } catch {
      this._ahead = [];
    }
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
