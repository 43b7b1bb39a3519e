import { useLayoutEffect } from "react"
import { useSearchParams } from "@/core/navigation/router"

export function useOpenedMediaId(): number | undefined {
    return Number(useSearchParams().get("id")) || undefined
}

export function useEntryDocumentTitle(title: string | null | undefined): void {
    useLayoutEffect(() => {
        if (title) document.title = `${title} | Tovarin`
    }, [title])
}
