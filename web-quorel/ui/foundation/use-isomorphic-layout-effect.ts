/*
 * Picks `useEffect` where no `window` exists, such as on a server.
 */
import { useEffect, useLayoutEffect } from "react"

export const useIsomorphicLayoutEffect = typeof window === "undefined" ? useEffect : useLayoutEffect
