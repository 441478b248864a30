/** The tabs of absence management. */
export const absenceManagementStatesConstants = {
  ABSENCES: 'absence-management.absences',
  REGISTERS: 'absence-management.registers',
} as const;
