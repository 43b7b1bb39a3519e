import type { Extension } from "@/core/records/extension"
import { ISO_639_1_LANGUAGES } from "@/ui/foundation/language-names"

export function isBuiltIn({ manifestURI }: Extension): boolean {
    return manifestURI === "builtin"
}

/** The language of its content, in that language. */
export function getContentLanguage({ lang }: Extension): string {
    if (!lang) return "Unknown"
    return ISO_639_1_LANGUAGES[lang.toLowerCase()]?.nativeName ?? lang.toUpperCase()
}

/** For badges, which leave out the language of what has several. */
export function getSingleContentLanguage(extension: Extension): string | undefined {
    return extension.lang?.toUpperCase() === "MULTI" ? undefined : getContentLanguage(extension)
}

/** The language that its code is written in, as a name. */
export function getCodeLanguageName({ language }: Extension): string {
    return language ? language.charAt(0).toUpperCase() + language.slice(1).toLowerCase() : ""
}

/** By name, then by address; capital letters first, and what has no name last. */
export function sortExtensions(extensions: Extension[]): Extension[] {
    return extensions.toSorted((a, b) => compare(a.name, b.name) || compare(a.manifestURI, b.manifestURI))
}

function compare(a: string | null | undefined, b: string | null | undefined): number {
    if (a === b) return 0
    if (!a) return 1
    return b && a > b ? 1 : -1
}
