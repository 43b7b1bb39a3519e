import { typescriptLanguage } from "@codemirror/lang-javascript"

type Node = ReturnType<typeof typescriptLanguage.parser.parse>["topNode"]

/** Nodes that say something to the type checker only. */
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
/** From here on to the end of the node around, or to the class's body. */
const REST = new Set(["as", "satisfies", "implements"])

/** TypeScript without its types, and without exports: a script for the runtime. Each line stays where it was. */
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
