/** A PDF of several pages. Its Chinese font isn't embedded, so a viewer can read it only with the character maps. */

export const documentPath = '/outside/policy.pdf'

const pages = [
  [
    '北辰科技差旅管理办法',
    '第一章 总则',
    '员工因公出差，应当事先提交出差申请。',
    '机票、火车票和酒店均通过差旅平台预订。',
  ],
  ['第二章 交通', '国内航班以经济舱为准，优先选择协议航班。', '高铁以二等座为准。'],
  ['第三章 住宿', '一线城市每晚不超过六百元。', '其他城市每晚不超过四百元。'],
]

const font = `<< /Type /Font /Subtype /Type0 /BaseFont /STSong-Light /Encoding /UniGB-UCS2-H /DescendantFonts [
<< /Type /Font /Subtype /CIDFontType0 /BaseFont /STSong-Light
/CIDSystemInfo << /Registry (Adobe) /Ordering (GB1) /Supplement 2 >>
/FontDescriptor << /Type /FontDescriptor /FontName /STSong-Light /Flags 6 /FontBBox [-25 -254 1000 880]
/ItalicAngle 0 /Ascent 880 /Descent -120 /CapHeight 880 /StemV 93 >> >> ] >>`

const hexText = (text: string) => `<${Buffer.from(text, 'utf16le').swap16().toString('hex')}>`

function content([heading, ...lines]: string[]) {
  const body = lines.map((line) => `${hexText(line)} '`).join(' ')
  const drawing = `BT /F1 32 Tf 56 TL 64 740 Td ${hexText(heading)} Tj /F1 20 Tf ${body} ET`
  return `<< /Length ${drawing.length} >>\nstream\n${drawing}\nendstream`
}

/** All of it is ASCII, so a text's length is its size in bytes. */
export function sampleDocument() {
  // Objects count from 1: catalogue, page tree, font, then each page with its content.
  const pageObject = (index: number) => 4 + 2 * index
  const kids = pages.map((_, index) => `${pageObject(index)} 0 R`).join(' ')
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    `<< /Type /Pages /Count ${pages.length} /Kids [${kids}] /MediaBox [0 0 595 842] /Resources << /Font << /F1 3 0 R >> >> >>`,
    font,
    ...pages.flatMap((lines, index) => [
      `<< /Type /Page /Parent 2 0 R /Contents ${pageObject(index) + 1} 0 R >>`,
      content(lines),
    ]),
  ]

  let file = '%PDF-1.4\n'
  let table = `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n`
  for (const [index, object] of objects.entries()) {
    table += `${String(file.length).padStart(10, '0')} 00000 n \n`
    file += `${index + 1} 0 obj\n${object}\nendobj\n`
  }
  return `${file}${table}trailer\n<< /Size ${objects.length + 1} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF\n`
}
