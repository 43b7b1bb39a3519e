import { useEffect, useMemo, useState } from "react"
import { useListExtensionData } from "@/core/api/extensions"
import { useRetryOnNextPage } from "@/core/views/use-retry-on-next-page"

/** Time in ms after which the server should have reloaded all extensions. */
const LONGEST_RELOAD = 10_000

/**
 * Returns the ids of the running plugins, or undefined until they are known. While the server reloads its extensions,
 * it lists only some of them. A missing plugin is therefore removed only after a while.
 */
export function useListedPlugins(): string[] | undefined {
    const { data: extensions } = useRetryOnNextPage(useListExtensionData())
    const current = useMemo(
        () => extensions?.flatMap(({ type, id }) => (type === "plugin" && id ? [id] : [])),
        [extensions],
    )
    const [listed, setListed] = useState(current)

    useEffect(() => {
        if (!current) return
        setListed((before = []) => {
            const added = current.filter((id) => !before.includes(id))
            return added.length > 0 || !before.length ? [...before, ...added] : before
        })
        const timer = setTimeout(() => setListed(current), LONGEST_RELOAD)
        return () => clearTimeout(timer)
    }, [current])

    return listed
}
