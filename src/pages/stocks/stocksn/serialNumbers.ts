/** The serial numbers of a line travel as one text, joined by commas. */
export const splitSn = (text: string) => [
  ...new Set(
    text
      .split(/[,，\r\n\t]+/)
      .map(sn => sn.trim())
      .filter(Boolean),
  ),
]
