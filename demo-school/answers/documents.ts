import { Refusal, textOf, type Area } from './answer.ts';

/** The files that belong to the school's documents. */
export const documents: Area = {
  answers: {
    'Quorvel.Document': ({ document_id, attachment_identifier }, school) => {
      if (!textOf(document_id) || !textOf(attachment_identifier)) throw new Refusal('This file is no longer there.');
      const title = `${school.name}, document ${textOf(document_id)}, file ${textOf(attachment_identifier)}`;
      return { result: { mime_type: 'application/pdf', content: Buffer.from(onePage(title)).toString('base64') } };
    },
  },
  files: [{ method: 'Quorvel.Document', params: { document_id: 1, attachment_identifier: 'a' } }],
};

/** A PDF of one page that holds a line of plain letters. */
function onePage(line: string): string {
  const drawing = `BT /F1 18 Tf 60 760 Td (${line.replace(/[()\\]/g, '\\$&')}) Tj ET`;
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R /Resources << /Font << /F1 5 0 R >> >> >>',
    `<< /Length ${drawing.length} >>\nstream\n${drawing}\nendstream`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica >>',
  ];
  let file = '%PDF-1.4\n';
  const places = objects.map((object, index) => {
    const place = file.length;
    file += `${index + 1} 0 obj\n${object}\nendobj\n`;
    return `${String(place).padStart(10, '0')} 00000 n \n`;
  });
  const size = objects.length + 1;
  const table = `xref\n0 ${size}\n0000000000 65535 f \n${places.join('')}`;
  return `${file}${table}trailer\n<< /Size ${size} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF\n`;
}
