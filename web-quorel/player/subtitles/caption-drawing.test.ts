import { expect, test } from "vitest"
import { breakLines, toPlainText } from "./caption-drawing"

test("breaks text at its line breaks and at the maximum width", () => {
    const measure = (line: string) => line.length
    expect(breakLines("one two three\nfour", 8, measure)).toEqual(["one two", "three", "four"])
    expect(breakLines("a incomprehensibilities b", 8, measure)).toEqual(["a", "incomprehensibilities", "b"])
})

test("removes tags and decodes entities", () => {
    expect(toPlainText("<v Ann><i>It&#39;s</i> &amp;lt;\n&lt;3")).toBe("It's &lt;\n<3")
})
