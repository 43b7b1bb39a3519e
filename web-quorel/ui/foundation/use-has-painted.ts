import { useEffect, useState } from "react"

/**
 * Whether the browser has painted a frame since `subject` last changed. For example, a page passes the ID of the
 * displayed media, to render the rest of the page after its header. Always false without a subject.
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
