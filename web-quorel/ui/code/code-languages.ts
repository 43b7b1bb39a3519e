import type { Extension } from "@uiw/react-codemirror"

/** Each grammar loads when its language is first used. */
const LOADERS = {
    css: async () => (await import("@codemirror/lang-css")).css(),
    json: async () => (await import("@codemirror/lang-json")).json(),
    go: async () => (await import("@codemirror/lang-go")).go(),
    javascript: async () => (await import("@codemirror/lang-javascript")).javascript(),
    typescript: async () => (await import("@codemirror/lang-javascript")).javascript({ typescript: true }),
}

export type CodeLanguage = keyof typeof LOADERS

const loaded = new Map<CodeLanguage, Promise<Extension>>()

export function loadCodeLanguage(language: CodeLanguage): Promise<Extension> {
    const loading = loaded.get(language) ?? LOADERS[language]()
    loaded.set(language, loading)
    return loading
}
