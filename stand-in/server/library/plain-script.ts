import { typescriptLanguage } from "@codemirror/lang-javascript"

type Node = ReturnType<typeof typescriptLanguage.parser.parse>["topNode"]

/** Syntax nodes to remove: type syntax, and the keywords `export` and `default`. */
const TYPES = new Set([
    "TypeAnnotation",
    "TypeParamList",
    "TypeArgList",
    "InterfaceDeclaration",
    "TypeAliasDeclaration",
    "AmbientDeclaration",
    "Privacy",
    "Optional",
    "readonly",
    "abstract",
    "export",
    "default",
])
/**
 * Keywords that are removed together with everything after them, up to the class body or the end of the parent node.
 */
const REST = new Set(["as", "satisfies", "implements"])

/** Converts TypeScript to a script without types and exports. Line numbers stay the same. */
export function toPlainScript(code: string): string {
    let script = code
    const blank = (from: number, to: number) => {
        script = script.slice(0, from) + script.slice(from, to).replace(/[^\n]/g, " ") + script.slice(to)
    }

    function visit(node: Node) {
        if (TYPES.has(node.name)) return blank(node.from, node.to)
        if (REST.has(node.name))
            return blank(node.from, node.parent?.getChild("ClassBody")?.from ?? node.parent?.to ?? node.to)
        if (node.name === "LogicOp" && node.parent?.name === "PostfixExpression") return blank(node.from, node.to)
        for (let child = node.firstChild; child; child = child.nextSibling) visit(child)
    }
    visit(typescriptLanguage.parser.parse(code).topNode)
    return script
}
