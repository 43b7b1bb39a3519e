import type { Extension } from "@/core/records/extension"
import { ISO_639_1_LANGUAGES } from "@/ui/foundation/language-names"

export function isBuiltIn({ manifestURI }: Extension): boolean {
    return manifestURI === "builtin"
}

/** Returns the native name of the content's language, such as "Deutsch". */
export function getContentLanguage({ lang }: Extension): string {
    if (!lang) return "Unknown"
    return ISO_639_1_LANGUAGES[lang.toLowerCase()]?.nativeName ?? lang.toUpperCase()
}

/** Like `getContentLanguage`, but undefined if the content has several languages. */
export function getSingleContentLanguage(extension: Extension): string | undefined {
    return extension.lang?.toUpperCase() === "MULTI" ? undefined : getContentLanguage(extension)
}

export function getCodeLanguageName({ language }: Extension): string {
    return language ? language.charAt(0).toUpperCase() + language.slice(1).toLowerCase() : ""
}

/** Sorts by name, then by manifest URL. Uppercase letters come first, missing names last. */
export function sortExtensions(extensions: Extension[]): Extension[] {
    return extensions.toSorted((a, b) => compare(a.name, b.name) || compare(a.manifestURI, b.manifestURI))
}

function compare(a: string | null | undefined, b: string | null | undefined): number {
    if (a === b) return 0
    if (!a) return 1
    return b && a > b ? 1 : -1
}
