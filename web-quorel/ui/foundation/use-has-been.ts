import { useState } from "react"

/** Whether the condition holds now or ever did while the component has been there. */
export function useHasBeen(condition: boolean): boolean {
    const [hasBeen, setHasBeen] = useState(condition)
    if (condition && !hasBeen) setHasBeen(true)
    return hasBeen || condition
}
