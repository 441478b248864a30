import { EmployeeRecord, TeachersService } from '../people/services/teachers-service';

/** All staff, read once; the pickers and the header's switch then offer them. */
export async function loadEmployees(teachersService: TeachersService): Promise<EmployeeRecord[]> {
  if (!teachersService.employees?.length) {
    teachersService.employees = await teachersService.getEmployeesWithFullNameFromDb();
  }
  return (teachersService.filteredTeachers = teachersService.employees);
}
