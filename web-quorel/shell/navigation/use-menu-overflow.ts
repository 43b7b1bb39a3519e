import { type RefObject, useCallback, useEffect, useLayoutEffect, useState } from "react"

const TOLERANCE = 2
const SETTLING_TIME = 16

interface OverflowingMenu {
    panel: RefObject<HTMLElement | null>
    /** The group of hidden entries. Its height is ignored; otherwise opening the group would hide more entries. */
    openGroup: RefObject<HTMLElement | null>
    /** URLs in the order of the menu. The first one is never hidden. */
    pages: string[]
    /** URLs of plugin pages, which are hidden before the other pages. */
    webviews: string[]
}

/**
 * Returns the URLs of the entries that don't fit into the panel. Entries are hidden one at a time, starting with the
 * last.
 */
export function useMenuOverflow({ panel, openGroup, pages, webviews }: OverflowingMenu): Set<string> {
    const [overflowing, setOverflowing] = useState<string[]>([])

    const isVisible = (address: string) => !overflowing.includes(address)
    const visiblePages = pages.filter(isVisible)
    const visibleWebviews = webviews.filter(isVisible)
    const next = visibleWebviews.at(-1) ?? visiblePages.slice(1).at(-1)
    const visible = [...visiblePages, ...visibleWebviews].join("\n")

    const measure = useCallback(() => {
        if (!panel.current || !next) return
        const { scrollHeight, clientHeight } = panel.current
        const excess = scrollHeight - (openGroup.current?.offsetHeight ?? 0) - clientHeight
        if (excess > TOLERANCE) setOverflowing((before) => (before.includes(next) ? before : [...before, next]))
    }, [panel, openGroup, next])

    // Use a layout effect; otherwise the user would see the entries disappear one by one.
    // biome-ignore lint/correctness/useExhaustiveDependencies: measures again whenever the visible entries change
    useLayoutEffect(measure, [measure, visible])

    useEffect(() => {
        if (!panel.current) return
        let timer: ReturnType<typeof setTimeout>
        const observer = new ResizeObserver(() => {
            clearTimeout(timer)
            timer = setTimeout(measure, SETTLING_TIME)
        })
        // Observe the children, because other content of the panel can grow as well.
        for (const element of [panel.current, ...panel.current.children]) observer.observe(element)
        return () => {
            clearTimeout(timer)
            observer.disconnect()
        }
    }, [panel, measure])

    useEffect(() => {
        const startAgain = () => setOverflowing((before) => (before.length > 0 ? [] : before))
        window.addEventListener("resize", startAgain)
        return () => window.removeEventListener("resize", startAgain)
    }, [])

    return new Set(overflowing)
}
