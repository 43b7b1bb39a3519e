import { hasText } from "./scan-summary-search"

export function HighlightedText({ text, search }: { text: string | null | undefined; search: string }) {
    if (!text || !hasText(search)) return text
    const parts = text
        .normalize()
        .split(new RegExp(`(${search.normalize().replace(/[.*+?^${}()|[\]\\]/g, "\\$&")})`, "gi"))
    return parts.map((part, index) => {
        const isMatch = index % 2 === 1
        if (!isMatch) return part
        return (
            // biome-ignore lint/suspicious/noArrayIndexKey: equal parts differ only in their position
            <mark key={index} className="rounded-2xs bg-yellow-300 text-black">
                {part}
            </mark>
        )
    })
}
