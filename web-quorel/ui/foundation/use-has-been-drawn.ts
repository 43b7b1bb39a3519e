import { useEffect, useState } from "react"

/** Whether a frame has shown the subject, so that what is seen first need not wait for all the rest. */
export function useHasBeenDrawn(subject: string | number | null | undefined): boolean {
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
