import type { CSSProperties } from "react"
import { STYLE_SHEET_TOKENS } from "../style-sheet-tokens"

/** Converts the text of a `style` attribute to a style object for React. */
export function readDeclarations(style: string): CSSProperties {
    const declarations = splitDeclarations(style).flatMap((declaration) => {
        const colon = declaration.indexOf(":")
        const name = declaration.slice(0, colon).trim()
        const value = declaration.slice(colon + 1).trim()
        return colon > 0 && name && value ? [[toPropertyName(name), value]] : []
    })
    return Object.fromEntries(declarations)
}

function splitDeclarations(style: string): string[] {
    const declarations = [""]
    let openBrackets = 0
    for (const [token] of style.matchAll(STYLE_SHEET_TOKENS)) {
        if (token === "(") openBrackets++
        if (token === ")") openBrackets--
        if (token === ";" && openBrackets <= 0) declarations.push("")
        else if (!token.startsWith("/*")) declarations[declarations.length - 1] += token
    }
    return declarations
}

function toPropertyName(name: string): string {
    if (name.startsWith("--")) return name
    return name.replace(/-([a-z])/g, (_, letter: string) => letter.toUpperCase())
}
