import { useEffect, useLayoutEffect } from "react"

/** `useLayoutEffect` in the browser, `useEffect` elsewhere, because React warns about layout effects without a DOM. */
export const useIsomorphicLayoutEffect = typeof window === "undefined" ? useEffect : useLayoutEffect
