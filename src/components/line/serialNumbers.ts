/** The serial numbers of a line travel as one text, joined by commas. */
export const splitSn = (text: string) => [
  ...new Set(
    text
      .split(/[,，\r\n\t]+/)
      .map(sn => sn.trim())
      .filter(Boolean),
  ),
]

/** What to ask of a user who has entered more numbers than there are pieces. */
export const surplusQuestion = ({ length }: string[], pieces: number) =>
  length > pieces ? `货品数量为${pieces}，录入了${length}个序列号，确定吗？` : undefined
