import { expect, test } from "vitest"
import { breakLines, toPlainText } from "./caption-drawing"

test("lines end where the author or the width says", () => {
    const measure = (line: string) => line.length
    expect(breakLines("one two three\nfour", 8, measure)).toEqual(["one two", "three", "four"])
    expect(breakLines("a incomprehensibilities b", 8, measure)).toEqual(["a", "incomprehensibilities", "b"])
})

test("markup is not to be read", () => {
    expect(toPlainText("<v Ann><i>Hi</i> &amp; &lt;3")).toBe("Hi & <3")
})
