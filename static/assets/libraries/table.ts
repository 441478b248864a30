export { default as DataTable } from 'datatables.net';
