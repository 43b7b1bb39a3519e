import { useState } from "react"

/** Whether the condition is true or has been true since the component mounted. */
export function useHasBeen(condition: boolean): boolean {
    const [hasBeen, setHasBeen] = useState(condition)
    if (condition && !hasBeen) setHasBeen(true)
    return hasBeen || condition
}
