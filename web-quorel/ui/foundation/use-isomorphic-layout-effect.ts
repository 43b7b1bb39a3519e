import { useEffect, useLayoutEffect } from "react"

/** Runs before the page paints; without a page it is a plain effect, which React doesn't warn about. */
export const useIsomorphicLayoutEffect = typeof window === "undefined" ? useEffect : useLayoutEffect
