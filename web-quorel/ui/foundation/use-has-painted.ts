import { useEffect, useState } from "react"

/**
 * Whether the browser has painted a frame since `subject`, such as the ID of the displayed media, last changed. Always
 * false without a subject. Lets a page render its first part before the rest, for example.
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
