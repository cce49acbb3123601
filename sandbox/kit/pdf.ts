/**
 * Builds a one-page PDF as text, from the drawing commands to the objects and the table of their
 * positions. Backslashes and parentheses are escaped because parentheses delimit texts in PDF.
 */
const escapeText = (text: string) => text.replace(/[\\()]/g, '\\$&');

/** A landscape page with lines of text, the first in large print. */
export function pdf(lines: string[]): Uint8Array {
  const drawn = lines.map(
    (line, index) => `/F ${index ? 16 : 32} Tf 0 -${index ? 32 : 0} Td (${escapeText(line)}) Tj`,
  );
  const content = `BT 72 420 Td ${drawn.join(' ')} ET`;
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 842 595] /Contents 5 0 R /Resources << /Font << /F 4 0 R >> >> >>',
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica /Encoding /WinAnsiEncoding >>',
    `<< /Length ${content.length} >>\nstream\n${content}\nendstream`,
  ];

  let text = '%PDF-1.4\n';
  const offsets = objects.map((object, index) => {
    // Positions must be in bytes. Characters can be counted instead because `latin1` writes one
    // byte for each: the first object starts at 9, after `%PDF-1.4\n`.
    const offset = text.length;
    text += `${index + 1} 0 obj\n${object}\nendobj\n`;
    // Each entry must be exactly 20 bytes long, including the space before the line break.
    return `${String(offset).padStart(10, '0')} 00000 n \n`;
  });
  const start = text.length;
  const size = objects.length + 1;
  text += `xref\n0 ${size}\n0000000000 65535 f \n${offsets.join('')}`;
  text += `trailer\n<< /Size ${size} /Root 1 0 R >>\nstartxref\n${start}\n%%EOF\n`;
  return Buffer.from(text, 'latin1');
}
