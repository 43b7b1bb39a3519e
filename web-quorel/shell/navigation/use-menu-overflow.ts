import { type RefObject, useCallback, useEffect, useLayoutEffect, useState } from "react"

const TOLERANCE = 2
const SETTLING_TIME = 16

interface OverflowingMenu {
    panel: RefObject<HTMLElement | null>
    /** Opened by the user, so its height moves no entry. */
    openGroup: RefObject<HTMLElement | null>
    /** Addresses, in the order of the menu. The first of them always stays. */
    pages: string[]
    /** These leave before the pages do. */
    webviews: string[]
}

/** The entries, by address, for which the panel is too short. They leave one at a time, the last first. */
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

    // Before the next painting, or one entry after the other would be seen leaving.
    // biome-ignore lint/correctness/useExhaustiveDependencies: measures again whenever other entries are visible
    useLayoutEffect(measure, [measure, visible])

    useEffect(() => {
        if (!panel.current) return
        let timer: ReturnType<typeof setTimeout>
        const observer = new ResizeObserver(() => {
            clearTimeout(timer)
            timer = setTimeout(measure, SETTLING_TIME)
        })
        // What stands beside the menu can grow, too.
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
