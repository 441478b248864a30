import { joinName } from '../../core/utilities/join-name';
import { EmployeeRecord } from '../../people/services/teachers-service';

/** "Mrs Helen Marsh". */
export const staffName = (employee: EmployeeRecord) => `${employee.title ?? ''} ${joinName(employee)}`.trim();
