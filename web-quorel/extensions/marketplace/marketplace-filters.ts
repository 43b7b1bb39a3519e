import { toComparable } from "@/core/browser/comparable-text"
import type { Extension } from "@/core/records/extension"
import { ISO_639_1_LANGUAGES } from "@/ui/foundation/language-names"
import { sortExtensions } from "../extension-details"

interface MarketplaceFilters {
    /** "all" or an extension type. */
    type: string
    /** "all" or a language code. */
    language: string
    search: string
}

export function filterMarketplace(
    extensions: Extension[],
    { type, language, search }: MarketplaceFilters,
): Extension[] {
    const wanted = toComparable(search)
    return sortExtensions(
        extensions.filter(
            (extension) =>
                (type === "all" || extension.type === type) &&
                (language === "all" || extension.lang?.toLowerCase() === language.toLowerCase()) &&
                (!wanted ||
                    [extension.name, extension.description, extension.id].some((text) =>
                        toComparable(text).includes(wanted),
                    )),
        ),
    )
}

export function listLanguageOptions(extensions: Extension[]): { value: string; label: string }[] {
    const codes = new Set(extensions.flatMap(({ lang }) => lang?.toLowerCase() || []))
    return [
        { value: "all", label: "All Languages" },
        ...[...codes]
            .toSorted()
            .map((code) => ({ value: code, label: ISO_639_1_LANGUAGES[code]?.name ?? code.toUpperCase() })),
    ]
}
