import { useLayoutEffect, useState } from "react"
import { getEntryType } from "@/core/navigation/entry-address"
import { usePathname, useSearchParams } from "@/core/navigation/router"
import type { EntryType } from "@/core/records/list-entry"

/** While another page fades in, this one still stands as it was, and the address is no longer its own. */
export function useOpenedMediaId(type: EntryType): number | undefined {
    const isOwnAddress = getEntryType(usePathname()) === type
    const id = Number(useSearchParams().get("id")) || undefined
    const [openedId, setOpenedId] = useState(id)
    if (isOwnAddress && id !== openedId) setOpenedId(id)
    return isOwnAddress ? id : openedId
}

export function useEntryTitle(title: string | null | undefined): void {
    useLayoutEffect(() => {
        if (title) document.title = `${title} | Tovarin`
    }, [title])
}
