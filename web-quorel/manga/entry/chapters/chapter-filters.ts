import type { Extension } from "@/core/records/extension"
import type { MangaChapter } from "@/core/records/manga"
import type { SelectOption } from "@/ui/fields/select-option"
import { ISO_639_1_LANGUAGES } from "@/ui/foundation/language-names"
import type { MangaEntryFilter } from "../../preferences/manga-preferences"

type MaybeExtension = Extension | null | undefined

/**
 * Returns the chapters in the selected language and by the selected scanlator. Ignores filters that the source doesn't
 * support.
 */
export function filterChapters(chapters: MangaChapter[], source: MaybeExtension, filter: MangaEntryFilter) {
    return chapters.filter((chapter) => isInLanguage(chapter, source, filter) && isByScanlator(chapter, source, filter))
}

/**
 * Returns the scanlators that have a chapter in the selected language. Always includes the selected scanlator, because
 * the select would look empty without it.
 */
export function listScanlatorOptions(
    chapters: MangaChapter[],
    source: MaybeExtension,
    filter: MangaEntryFilter,
): SelectOption[] {
    if (!source?.settings?.supportsMultiScanlator) return []
    const offered = chapters.filter((chapter) => isInLanguage(chapter, source, filter))
    const names = listDistinct([...offered.map(({ scanlator }) => scanlator), filter.scanlators[0]])
    return names.map((name) => ({ value: name, label: name }))
}

/** Returns the languages in which the selected scanlator has a chapter. Always includes the selected language. */
export function listLanguageOptions(
    chapters: MangaChapter[],
    source: MaybeExtension,
    filter: MangaEntryFilter,
): SelectOption[] {
    if (!source?.settings?.supportsMultiLanguage) return []
    const offered = chapters.filter((chapter) => isByScanlator(chapter, source, filter))
    const codes = listDistinct([...offered.map(({ language }) => language), filter.language])
    return codes.map((code) => ({ value: code, label: getLanguageName(code) }))
}

export function getLanguageName(code: string): string {
    return ISO_639_1_LANGUAGES[code.toLowerCase()]?.nativeName ?? code
}

function isInLanguage({ language }: MangaChapter, source: MaybeExtension, filter: MangaEntryFilter): boolean {
    return !source?.settings?.supportsMultiLanguage || !filter.language || language === filter.language
}

function isByScanlator(
    { scanlator }: MangaChapter,
    source: MaybeExtension,
    { scanlators: [chosen] }: MangaEntryFilter,
) {
    return !source?.settings?.supportsMultiScanlator || !chosen || scanlator === chosen
}

function listDistinct(texts: (string | null | undefined)[]): string[] {
    return [...new Set(texts.filter((text) => !!text))] as string[]
}
