import { useEffect, useState } from "react"

/**
 * True once the browser has painted a frame with `subject`, such as a media ID. For example, this lets a page render
 * its first part before the rest.
 */
export function useHasPainted(subject: string | number | null | undefined): boolean {
    const [drawn, setDrawn] = useState<typeof subject>()

    useEffect(() => {
        let afterFrame: ReturnType<typeof setTimeout>
        const frame = requestAnimationFrame(() => {
            afterFrame = setTimeout(() => setDrawn(subject))
        })
        return () => {
            cancelAnimationFrame(frame)
            clearTimeout(afterFrame)
        }
    }, [subject])

    return !!subject && subject === drawn
}
