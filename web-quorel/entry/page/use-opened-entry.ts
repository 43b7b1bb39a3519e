import { useEffect, useLayoutEffect } from "react"
import { getEntryType } from "@/core/navigation/entry-address"
import { usePathname, useRouter, useSearchParams } from "@/core/navigation/router"
import type { EntryType } from "@/core/records/list-entry"

/** While another page fades in, this one still stands, and the address is no longer its own. */
export function useOpenedMediaId(type: EntryType): number | undefined {
    const isOwnAddress = getEntryType(usePathname()) === type
    const id = Number(useSearchParams().get("id"))
    return isOwnAddress && id ? id : undefined
}

/** There is no such media. The address is replaced, so that Back doesn't lead here again. */
export function useWayHome(type: EntryType, isNeeded: boolean, home = "/"): void {
    const { replace } = useRouter()
    const isOwnAddress = getEntryType(usePathname()) === type
    useEffect(() => {
        if (isNeeded && isOwnAddress) replace(home)
    }, [isNeeded, isOwnAddress, replace, home])
}

export function useEntryTitle(title: string | null | undefined): void {
    useLayoutEffect(() => {
        if (title) document.title = `${title} | Tovarin`
    }, [title])
}
