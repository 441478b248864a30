import { reportFault } from '../../core/faults/faults';
import { loadEmployees } from '../../people/services/load-employees';
import { EmployeeRecord, TeachersService } from '../../people/services/teachers-service';

/** Hands over the staff, whom neither the page nor a form waits for: at once where they are known, else when they come. */
export function withStaff(teachersService: TeachersService, take: (staff: EmployeeRecord[]) => void): void {
  if (teachersService.employees?.length) take(teachersService.employees);
  else loadEmployees(teachersService).then(take, reportFault);
}
