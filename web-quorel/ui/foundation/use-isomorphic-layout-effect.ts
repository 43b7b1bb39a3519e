import { useEffect, useLayoutEffect } from "react"

/** `useLayoutEffect` in the browser, `useEffect` elsewhere. */
export const useIsomorphicLayoutEffect = typeof window === "undefined" ? useEffect : useLayoutEffect
