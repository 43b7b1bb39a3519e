/** Returns a caption's text without its markup. */
export function toPlainText(text: string): string {
    const withoutTags = text.replace(/<[^>]*>/g, "").replaceAll("<", "&lt;")
    return new DOMParser().parseFromString(withoutTags, "text/html").body.textContent ?? ""
}

/** Breaks text into lines of at most `maxWidth`. A longer word gets its own line. */
export function breakLines(text: string, maxWidth: number, measure: (line: string) => number): string[] {
    return text.split("\n").flatMap((paragraph) => {
        const lines: string[] = []
        for (const word of paragraph.split(" ")) {
            const last = lines.at(-1)
            const longer = last === undefined ? word : `${last} ${word}`
            if (last === undefined || measure(longer) > maxWidth) lines.push(word)
            else lines[lines.length - 1] = longer
        }
        return lines
    })
}

export function drawCaption(context: CanvasRenderingContext2D, text: string, width: number, height: number): void {
    const fontSize = Math.max(width * 0.04, 20)
    const padding = fontSize / 2
    const lineHeight = fontSize * 1.3
    const bottom = height * 0.9
    const centre = width / 2
    context.save()
    context.font = `bold ${fontSize}px Inter, Arial, sans-serif`
    context.textAlign = "center"
    context.textBaseline = "bottom"
    const measure = (line: string) => context.measureText(line).width
    const lines = breakLines(toPlainText(text), width * 0.9, measure)

    const boxWidth = Math.max(...lines.map(measure)) + 2 * padding
    const boxHeight = lines.length * lineHeight + 2 * padding
    context.fillStyle = "rgba(0, 0, 0, 0.8)"
    context.fillRect(centre - boxWidth / 2, bottom - boxHeight + padding, boxWidth, boxHeight)

    const drawLines = (draw: (line: string, x: number, y: number) => void) => {
        for (const [index, line] of lines.entries()) {
            draw(line, centre, bottom - (lines.length - 1 - index) * lineHeight)
        }
    }
    context.strokeStyle = "black"
    context.lineWidth = fontSize * 0.1
    context.lineJoin = "round"
    drawLines((...place) => context.strokeText(...place))
    context.fillStyle = "white"
    drawLines((...place) => context.fillText(...place))
    context.restore()
}
