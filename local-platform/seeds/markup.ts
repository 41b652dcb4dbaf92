const folder = '/file/durazad/userPurchaseOrder/image/'

function blockOf(line: string) {
  if (line.startsWith('# ')) return `<h3>${line.slice(2)}</h3>`
  if (line.startsWith('- ')) return `<ul><li>${line.slice(2)}</li></ul>`
  if (line.startsWith('| ')) {
    const cells = line.slice(2).split(' | ')
    return `<table><tr>${cells.map(cell => `<td>${cell}</td>`).join('')}</tr></table>`
  }
  return line.endsWith('.svg') ? `<p><img src="${folder}${line}"></p>` : `<p>${line}</p>`
}

/**
 * Markup of a text, line by line: "# " begins a heading, "- " a point, "| " a row of a table, a file name is a picture.
 * Lines of a kind that follow each other are one list or table; a table begins with its headings.
 */
export const markupOf = (text: string) =>
  text
    .trim()
    .split('\n')
    .map(blockOf)
    .join('')
    .replaceAll('</ul><ul>', '')
    .replaceAll('</table><table>', '')
    .replaceAll(/<table><tr>.*?<\/tr>/g, headings => headings.replaceAll('td>', 'th>'))
