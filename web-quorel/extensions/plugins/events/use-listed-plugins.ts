import { useEffect, useMemo, useState } from "react"
import { useListExtensionData } from "@/core/api/extensions"
import { useRetryOnNextPage } from "@/core/views/use-retry-on-next-page"

/** So long the server may take to load its extensions anew. */
const LONGEST_RELOAD = 10_000

/**
 * The ids of the plugins that run; absent until they are known. While the server loads its extensions anew, it lists only
 * some of them: one that is missing counts until it has been so for a while.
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
