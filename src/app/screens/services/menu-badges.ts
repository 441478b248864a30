import { StatusSnapshot } from '../../core/session/status-service';

const counts: Record<string, (status: StatusSnapshot) => number | undefined> = {
  forms: (status) => status.new_forms,
  employeecallout: (status) => status.employeecallout?.new,
  noticeboard: (status) => status.noticeboard?.new_items,
  childprotection: (status) => status.childprotection?.open_referrals,
  registers: (status) => status.registers?.missing,
  datacollection_manage: (status) => status.datacollection?.submissions,
};

/** What waits behind a menu item, by the last status report. */
export function menuBadge(itemId: string, status: StatusSnapshot | null): number {
  return (status && counts[itemId]?.(status)) || 0;
}
