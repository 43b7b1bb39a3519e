import { expect, test } from "vitest"
import { readDeclarations } from "./read-declarations"

test.each([
    ["border-radius: 8px; -webkit-mask: none;;", { borderRadius: "8px", WebkitMask: "none" }],
    [
        "background: url(https://a.example/b;c.png); color: red",
        { background: "url(https://a.example/b;c.png)", color: "red" },
    ],
    [
        `mask: image(url("a;b)"), red); top: calc((1px + 2px) * 3)`,
        { mask: `image(url("a;b)"), red)`, top: "calc((1px + 2px) * 3)" },
    ],
    ["--pin-color: red; /* left: 0; */ right: 0", { "--pin-color": "red", right: "0" }],
    ["color; : red; top:", {}],
])("parses %j", (style, declarations) => {
    expect(readDeclarations(style)).toEqual(declarations)
})
