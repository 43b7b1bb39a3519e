import { isSearch } from "./scan-summary-search"

/** Marks what was searched for. */
export function HighlightedText({ text, search }: { text: string | null | undefined; search: string }) {
    if (!text || !isSearch(search)) return text
    const parts = text
        .normalize()
        .split(new RegExp(`(${search.normalize().replace(/[.*+?^${}()|[\]\\]/g, "\\$&")})`, "gi"))
    return parts.map((part, index) => {
        const isMatch = index % 2 === 1
        if (!isMatch) return part
        return (
            // biome-ignore lint/suspicious/noArrayIndexKey: equal parts differ by nothing else
            <mark key={index} className="rounded-2xs bg-yellow-300 text-black">
                {part}
            </mark>
        )
    })
}
