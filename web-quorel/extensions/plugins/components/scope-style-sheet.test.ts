/*
 * Checks how `scopeStyleSheet` rewrites CSS, with "S" as the scope. Each selector is expected
 * twice: `S ~ * .a` matches descendants of the siblings that follow the scope element, and `S ~
 * .a` matches those siblings themselves. The other cases cover text that must stay unscoped.
 */
import { expect, test } from "vitest"
import { scopeStyleSheet } from "./scope-style-sheet"

test.each([
    ["a list of selectors", ".a, .b { top: 0 }", "S ~ * .a, S ~ .a, S ~ * .b, S ~ .b{top: 0}"],
    [
        "a selector that contains commas",
        ':is(p, a)[title="a, b"] {}',
        'S ~ * :is(p, a)[title="a, b"], S ~ :is(p, a)[title="a, b"]{}',
    ],
    [
        "rules in a media query",
        "@media (width > 9px), print { .a {} } .b {}",
        "@media (width > 9px), print{S ~ * .a, S ~ .a{}}S ~ * .b, S ~ .b{}",
    ],
    [
        "a rule after keyframes, but not the keyframe steps",
        "@keyframes a { from {} 50%, to {} } .a {}",
        "@keyframes a{from{}50%, to{}}S ~ * .a, S ~ .a{}",
    ],
    [
        "a rule after an import",
        "@import url(//a.example/b;c.css); .a {}",
        "@import url(//a.example/b;c.css);S ~ * .a, S ~ .a{}",
    ],
    [
        "a rule, but not the rules nested in it",
        ".a { top: 0; &:hover { top: 1px } } .b {}",
        "S ~ * .a, S ~ .a{top: 0; &:hover{top: 1px}}S ~ * .b, S ~ .b{}",
    ],
    [
        "rules next to braces in comments and strings",
        '/* a, { */ .a { content: "}" } .b {}',
        'S ~ * .a, S ~ .a{content: "}"}S ~ * .b, S ~ .b{}',
    ],
])("scopes %s", (_, css, scoped) => {
    // Spaces around braces are removed before comparing, as they don't change the meaning of the
    // rules.
    expect(scopeStyleSheet(css, "S").replace(/\s*([{}])\s*/g, "$1")).toBe(scoped)
})
